import { type ApiClient, ApiClientError } from "@rurove/api-client/create-client";
import { beforeEach, expect, test } from "vitest";
import type { KeptDraft } from "../kept-here/kept-draft";
import { registerApiClient } from "../service/registry";
import { createSaving, type EditedRecord, type KeptText, type Saving } from "./create-saving";
import { underWay } from "./under-way";

/** Two fields, and what others may do to the record besides writing. */
interface Note {
  revision: number;
  text: string;
  isApproved: boolean;
}

const offline = async () => Promise.reject(new TypeError("offline"));

/** A service with one note of two lines. What is put into `next` happens to the next request that saves. */
let service: Note;
let next: ((carryOut: () => Note) => Promise<Note>)[];
let canRead: boolean;
let saves: number;
let memory: KeptText<string> | null;
let agrees: boolean;

const write = (text: string, change: Partial<Note> = {}) => {
  service = { ...service, ...change, text, revision: service.revision + 1 };
  return service;
};
const [theirFirst, theirSecond] = ["their one\ntwo", "one\ntheir two"];

const note: EditedRecord<Note, string> = {
  read: async () => (canRead ? service : offline()),
  save(text, over) {
    const carryOut = () => {
      if (over.revision !== service.revision) throw new ApiClientError(409, "conflict", "");
      saves++;
      return write(text.trimEnd(), { isApproved: false });
    };
    return (next.shift() ?? (async () => carryOut()))(carryOut);
  },
  texts: () => ({ done: "saved", failed: "" }),
  textOf: ({ text }) => text,
  isSame: (one, other) => one.trimEnd() === other.trimEnd(),
  join(from, mine, theirs) {
    const [before, here, there] = [from, mine, theirs].map((text) => text.split("\n"));
    const lines = before?.map((line, n) => {
      if (here?.[n] === line || here?.[n] === there?.[n]) return there?.[n];
      return there?.[n] === line ? here?.[n] : null;
    });
    return lines?.includes(null) ? null : (lines?.join("\n") ?? null);
  },
  mayReplace: ({ isApproved }) => !isApproved || agrees,
};
const kept: KeptDraft<KeptText<string>> = {
  read: async () => memory ?? undefined,
  write: (draft) => {
    memory = draft;
  },
};
const open = () => createSaving(note, service, kept);
const type = (saving: Saving<Note, string>, text: string) => saving.type(() => text);

beforeEach(() => {
  registerApiClient({} as ApiClient);
  service = { revision: 1, text: "one\ntwo", isApproved: false };
  next = [];
  canRead = true;
  saves = 0;
  memory = null;
  agrees = false;
});

interface Outcome {
  stored: string;
  /** How often something was changed for this page */
  saves: number;
  problem?: "conflict" | "failed";
  /** What is on the screen, where it differs from what is stored */
  typed?: string;
}

const lostBefore = offline;
const lostAfter = async (carryOut: () => Note) => {
  carryOut();
  return offline();
};

/** "my one" is typed into the first line, and saved. */
test.each<[lever: string, pull: (saving: Saving<Note, string>) => void, outcome: Outcome]>([
  ["nothing", () => {}, { stored: "my one\ntwo", saves: 1 }],
  [
    "typed while saving",
    (saving) =>
      next.push(async (carryOut) => {
        type(saving, "my one, and more \ntwo");
        return carryOut();
      }),
    { stored: "my one, and more \ntwo", saves: 2 },
  ],
  [
    "discarded while saving",
    (saving) =>
      next.push(async (carryOut) => {
        saving.discard();
        return carryOut();
      }),
    { stored: "my one\ntwo", saves: 1 },
  ],
  ["lost before", () => next.push(lostBefore), { stored: "my one\ntwo", saves: 1 }],
  ["lost after", () => next.push(lostAfter), { stored: "my one\ntwo", saves: 1 }],
  [
    "lost after, and typed meanwhile",
    (saving) =>
      next.push((carryOut) => {
        type(saving, "my one, and more\ntwo");
        return lostAfter(carryOut);
      }),
    { stored: "my one, and more\ntwo", saves: 2 },
  ],
  [
    "refused by a broken service",
    () => next.push(async () => Promise.reject(new ApiClientError(500, "internal_error", ""))),
    { stored: "one\ntwo", saves: 0, problem: "failed", typed: "my one\ntwo" },
  ],
  [
    "signed out",
    () => next.push(async () => Promise.reject(new ApiClientError(401, "unauthorized", ""))),
    { stored: "one\ntwo", saves: 0, problem: "failed", typed: "my one\ntwo" },
  ],
  ["another field changed elsewhere", () => write(theirSecond), { stored: "my one\ntheir two", saves: 1 }],
  [
    "the same field changed elsewhere",
    () => write(theirFirst),
    { stored: theirFirst, saves: 0, problem: "conflict", typed: "my one\ntwo" },
  ],
  [
    "approved meanwhile",
    () => write(service.text, { isApproved: true }),
    { stored: "one\ntwo", saves: 0, typed: "my one\ntwo" },
  ],
  [
    "refused for a reason that lasts",
    () =>
      next.push(
        ...Array.from({ length: 9 }, () => async () => Promise.reject(new ApiClientError(409, "busy", ""))),
      ),
    { stored: "one\ntwo", saves: 0, problem: "failed", typed: "my one\ntwo" },
  ],
])("saving, with %s", async (_lever, pull, { stored, saves: count, problem, typed }) => {
  const saving = open();
  type(saving, "my one\ntwo");
  pull(saving);
  expect(await saving.save()).toBe(typed === undefined);
  expect([service.text, saves]).toEqual([stored, count]);
  expect(saving.getState()).toMatchObject({
    text: typed ?? stored,
    hasChanges: typed !== undefined,
    isSaving: false,
    problem: problem ? { kind: problem } : null,
  });
  // Whatever has happened: the next page has it, too.
  const later = open();
  expect(await later.resume()).toBe(typed !== undefined);
  expect(later.getState().text).toBe(typed ?? stored);
});

test("what arrived without an answer is no conflict later, not even after a crash", async () => {
  const saving = open();
  type(saving, "my one\ntwo");
  next.push(lostAfter);
  canRead = false;
  expect(await saving.save()).toBe(false);
  type(saving, "my one, and more\ntwo");

  canRead = true;
  const later = open();
  await later.resume();
  expect(await later.save()).toBe(true);
  expect(service.text).toBe("my one, and more\ntwo");
});

test("what an earlier page has left waits for its reader, also when others were faster", async () => {
  type(open(), "my one\ntwo");
  const later = open();
  later.follow(write(theirSecond));
  expect(await later.resume()).toBe(true);
  expect(later.getState().text).toBe("my one\ntheir two");
});

test("a conflict leaves both texts within reach until one is made of them", async () => {
  const saving = open();
  type(saving, "my one\ntwo");
  write(theirFirst);
  await saving.save();
  const { text, from, stored } = saving.getState();
  expect([text, from, stored.text]).toEqual(["my one\ntwo", "one\ntwo", theirFirst]);

  saving.dismissProblem();
  expect(await saving.save()).toBe(false);
  saving.settle("both ones\ntwo");
  expect(await saving.save()).toBe(true);
  expect(service.text).toBe("both ones\ntwo");
});

test("an open page follows what others change, and keeps what is typed", async () => {
  const saving = open();
  saving.follow(write(theirSecond));
  expect(saving.getState().text).toBe(theirSecond);
  type(saving, "my one\ntheir two");
  saving.follow(write("one\ntheir 2"));
  expect(saving.getState().text).toBe("my one\ntheir 2");
  saving.follow(write("their one\ntheir 2"));
  expect(saving.getState().text).toBe("my one\ntheir 2");
  saving.discard();
  expect(saving.getState().text).toBe("their one\ntheir 2");
});

test("what others have written stays, also where the service would replace it", async () => {
  const saving = createSaving(
    { ...note, readsFirst: true, save: async (text) => write(text) },
    service,
    kept,
  );
  type(saving, "my one\ntwo");
  write(theirSecond);
  await saving.save();
  expect(service.text).toBe("my one\ntheir two");
});

test("an approval is undone once the member has agreed", async () => {
  const saving = open();
  type(saving, "my one\ntwo");
  write(service.text, { isApproved: true });
  await saving.save();
  agrees = true;
  expect(await saving.save()).toBe(true);
  expect(service).toMatchObject({ text: "my one\ntwo", isApproved: false });
});

test("whoever closes the editor as soon as it has saved isn't told once more", async () => {
  const saving = createSaving({ ...note, texts: () => ({ done: "saved", failed: "" }) }, service, kept);
  const close = saving.subscribe(() => {});
  type(saving, "my one\ntwo");
  await saving.save();
  close();
  await new Promise((resolve) => setTimeout(resolve));
  expect(underWay().getState().done).toBeNull();

  type(saving, "my 1\ntwo");
  await saving.save();
  expect(underWay().getState().done?.done).toBe("saved");
});
