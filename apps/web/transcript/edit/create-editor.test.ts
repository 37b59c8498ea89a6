import { expect, test, vi } from "vitest";
import { createTranslator } from "../../messages";
import { createEditor } from "./create-editor";
import { isSaving } from "./editor-state";
import type { KeptCorrections } from "./kept-corrections";
import {
  createTranscriptService,
  lostAfter,
  lostBefore,
  refused,
  type TranscriptService,
} from "./testing/transcript-service";

const blocked = (reason: string) => refused(409, { message_key: "transcript_edit_blocked", reason });

/** What this computer keeps: an editor that is opened later finds it. */
let memory: KeptCorrections | null = null;
const openEditor = (service: TranscriptService) => {
  const { transcript, state } = service.content();
  const onLock = vi.fn();
  const editor = createEditor({
    client: service.client,
    sessionId: "m",
    meetingTitle: "Weekly",
    transcript,
    state,
    hasNaming: true,
    initialSelectedId: null,
    isWaitedFor: () => true,
    kept: {
      read: async () => memory ?? undefined,
      write: (draft) => {
        memory = draft;
      },
    },
    onLock,
    play() {},
    t: createTranslator("ja", "common.transcriptEdit"),
  });
  const { getState } = editor.editing.store;
  const texts = () => getState().segments.map(({ text_ja }) => text_ja);
  /** Until nothing is under way any more */
  const settled = () => vi.waitFor(() => expect(isSaving(getState())).toBe(false));
  return { ...editor, getState, texts, settled, onLock };
};

const editing = async (...lines: string[]) => {
  memory = null;
  const service = createTranscriptService(...lines);
  const editor = openEditor(service);
  await editor.editing.resume();
  return { service, ...editor };
};

interface Outcome {
  stored: string;
  /** On the screen, where it isn't what is stored */
  shown?: string;
  unsaved?: string;
  notice?: "changed" | "failed";
  lock?: "approved";
}

/** "One" is corrected to "Mine", and the next sentence is typed into at once. */
test.each<[lever: string, pull: (service: TranscriptService) => void, outcome: Outcome]>([
  ["nothing", () => {}, { stored: "Mine" }],
  [
    "a slow service",
    ({ next }) =>
      next.push(async (carryOut) => {
        await new Promise((resolve) => setTimeout(resolve, 50));
        return carryOut();
      }),
    { stored: "Mine" },
  ],
  ["a request that is lost", ({ next }) => next.push(lostBefore), { stored: "Mine" }],
  ["an answer that is lost", ({ next }) => next.push(lostAfter), { stored: "Mine" }],
  [
    "no network",
    (service) => {
      service.canRead = false;
      service.next.push(lostBefore);
    },
    { stored: "One", shown: "Mine", notice: "failed" },
  ],
  [
    "a session that is over",
    ({ next }) => next.push(refused(401)),
    { stored: "One", shown: "Mine", notice: "failed" },
  ],
  [
    "somebody else's correction",
    ({ edit }) => edit({ kind: "edit", segment_id: "a", expected_text: "One", text: "Theirs" }),
    { stored: "Theirs", unsaved: "Mine", notice: "changed" },
  ],
  [
    "an approval",
    ({ next }) => next.push(blocked("approved")),
    { stored: "One", unsaved: "Mine", lock: "approved" },
  ],
])("the next sentence opens at once, with %s", async (_lever, pull, outcome) => {
  const { editing: edit, service, getState, texts, settled } = await editing("1 One", "1 Two");
  edit.activate("a");
  edit.type("Mine");
  pull(service);
  edit.activate("b");
  expect([getState().edited?.id, texts()[0]]).toEqual(["b", "Mine"]);
  edit.type("Two!");
  await settled();

  const { stored, shown = stored, unsaved, notice = null, lock = null } = outcome;
  expect([service.texts()[0], texts()[0]]).toEqual([stored, shown]);
  expect(getState()).toMatchObject({ notice, lock });
  const aside = [
    ...(unsaved ? [{ id: "a", text: unsaved }] : []),
    ...(lock ? [{ id: "b", text: "Two!" }] : []),
  ];
  expect(getState().unsaved).toEqual(aside);

  // Whatever has happened: an editor that is opened later has all that was typed.
  const later = openEditor(service);
  await later.editing.resume();
  await later.settled();
  expect(later.getState().unsaved).toEqual(aside);
  if (!lock) expect([later.getState().edited?.id, later.editing.typed()]).toEqual(["b", "Two!"]);
  expect(service.texts()[0]).toBe(shown);
});

test("a sentence that is opened again while it is saved keeps every key", async () => {
  const { editing: edit, service, getState, settled } = await editing("1 One");
  edit.activate("a");
  edit.type("Mine");
  service.next.push(async (carryOut) => {
    edit.activate("a");
    expect(edit.typed()).toBe("Mine");
    edit.type("Mine, and more");
    return carryOut();
  });
  edit.leaveSentence();
  await vi.waitFor(() => expect(getState().edited).not.toBeNull());
  await edit.settle();
  await settled();
  expect(service.texts()).toEqual(["Mine, and more"]);
  expect(getState()).toMatchObject({ edited: null, unsaved: [], notice: null });
});

test("words that were typed before their sentence was cut stay in sight", async () => {
  const { editing: edit, service } = await editing("1 One");
  edit.activate("a");
  edit.type("Mine");
  service.edit({ kind: "cut", segment_ids: ["a"] });
  const later = openEditor(service);
  await later.editing.resume();
  expect(later.getState()).toMatchObject({ edited: null, unsaved: [{ id: "a", text: "Mine" }] });
});

test("what could not be saved is saved with the next sentence that can", async () => {
  const { editing: edit, service, getState, settled } = await editing("1 One", "1 Two");
  edit.activate("a");
  edit.type("Mine");
  service.canRead = false;
  service.next.push(lostBefore);
  edit.activate("b");
  await settled();
  expect(getState().corrections).toEqual([{ id: "a", text: "Mine", hasFailed: true }]);
  service.canRead = true;
  edit.type("Also mine");
  edit.leaveSentence();
  await vi.waitFor(() => expect(service.texts()).toEqual(["Mine", "Also mine"]));
  await settled();
  expect(getState()).toMatchObject({ corrections: [], notice: null });
  expect(memory).toBeNull();
});

test.each([
  ["as it was", "One", true, 0],
  ["with a line break", "One\n", true, 0],
  ["emptied", "  ", false, 0],
  ["with a pasted second line", "One\r\ntwo ", true, 1],
])("a sentence left %s", async (_, text, isLeft, requests) => {
  const { editing: edit, service } = await editing("1 One");
  edit.activate("a");
  edit.type(text);
  expect(await edit.settle()).toBe(isLeft);
  expect(service.sent).toHaveLength(requests);
});

test("words that somebody else's change kept from being saved can be taken again, on top of theirs", async () => {
  const { editing: edit, service, getState } = await editing("1 One");
  edit.activate("a");
  edit.type("Mine");
  service.edit({ kind: "edit", segment_id: "a", expected_text: "One", text: "Theirs" });
  await edit.settle();
  edit.takeAgain("a");
  expect([getState().edited, edit.typed()]).toEqual([{ id: "a", base: "Theirs" }, "Mine"]);
  await edit.settle();
  expect(service.texts()).toEqual(["Mine"]);
  expect(getState().unsaved).toEqual([]);
});

test("a locked transcript can be read and searched, but nothing else; other refusals lock nothing", async () => {
  const {
    editing: edit,
    cutting,
    replacing,
    service,
    getState,
    settled,
    onLock,
  } = await editing("1 One", "1 Two");
  cutting.enter();
  cutting.pick("a");
  service.next.push(blocked("queued"), blocked("generating"));
  cutting.apply();
  await settled();
  expect(getState()).toMatchObject({ lock: null, notice: "failed", isCutting: true });
  cutting.apply();
  await settled();
  expect(onLock.mock.calls).toEqual([["generating"]]);
  expect(getState()).toMatchObject({ lock: "generating", isCutting: false, pick: null });
  edit.activate("b");
  expect(getState()).toMatchObject({ edited: null, selectedId: "b" });
  replacing.toggle();
  expect(getState().search.open).toBe(true);
});

test("a stretch is picked from end to end and cut whole, and comes back but for what was changed since", async () => {
  const { editing: edit, cutting, service, getState, settled } = await editing("1 a", "1 b", "2 c", "2 d");
  cutting.pick("d");
  cutting.pick("b");
  cutting.apply();
  await settled();
  expect(getState().segments.map(({ cut }) => cut)).toEqual([false, true, true, true]);
  cutting.pick("a");
  cutting.pick("b");
  cutting.apply();
  await settled();
  expect(service.sent.at(-1)).toEqual({ kind: "cut", segment_ids: ["a", "b"] });
  service.edit({ kind: "edit", segment_id: "b", expected_text: "b", text: "B" });
  edit.undoSnack();
  await settled();
  expect(getState().segments.map(({ cut }) => cut)).toEqual([false, true, true, true]);
  expect(getState().snack).toEqual({ message: expect.stringContaining("1"), undo: null });
});

test("replacing sends only what would read differently; the way back goes with the next search", async () => {
  const { replacing, service, getState, texts, settled } = await editing("1 An abc", "1 The ABC", "2 no");
  replacing.toggle();
  replacing.search("abc");
  replacing.replaceWith("ABC");
  replacing.replaceAll();
  await settled();
  expect(texts()).toEqual(["An ABC", "The ABC", "no"]);
  expect(service.sent).toMatchObject([{ targets: [{ segment_id: "a", expected_text: "An abc" }] }]);
  expect(getState().replaced).toMatchObject({ ids: ["a"], undo: expect.any(Function) });
  replacing.search("ABC");
  replacing.replace(["a", "b"]);
  await settled();
  expect(service.sent).toHaveLength(1);
  expect(getState()).toMatchObject({ replaced: null, replaceNote: expect.stringContaining("ABC") });
});

test("a number typed in full width replaces the one that the transcript has", async () => {
  const { replacing, texts, settled } = await editing("1 Line 12", "1 no");
  replacing.toggle();
  replacing.search("１２");
  replacing.replaceWith("14");
  replacing.replaceAll();
  await settled();
  expect(texts()[0]).toContain("Line 14");
});

/** The word is replaced everywhere, and then taken back. */
test.each<[lever: string, pull: (service: TranscriptService) => void, presses: number]>([
  ["its answer is lost", ({ next }) => next.push(lostAfter), 1],
  [
    "nobody can look whether it was done",
    (service) => {
      service.canRead = false;
      service.next.push(lostAfter);
    },
    2,
  ],
  ["the request is lost", ({ next }) => next.push(lostBefore), 1],
  ["the answer to the undo is lost", ({ next }) => next.push(async (carryOut) => carryOut(), lostAfter), 1],
])("a word is replaced once and can be put back, also when %s", async (_lever, pull, presses) => {
  const { replacing, service, getState, texts, settled } = await editing("1 Ann", "1 no", "2 Ann and Ann");
  replacing.toggle();
  replacing.search("Ann");
  replacing.replaceWith("Ann Lee");
  pull(service);
  for (let press = 1; press <= presses; press++) {
    replacing.replaceAll();
    await settled();
    expect(getState().notice).toBe(press < presses ? "failed" : null);
    service.canRead = true;
  }
  expect(service.texts()).toEqual(["Ann Lee", "no", "Ann Lee and Ann Lee"]);
  expect(texts()).toEqual(service.texts());
  expect(getState().replaced?.ids).toEqual(["a", "c"]);
  // The word is found in its replacement, too.
  replacing.replaceAll();
  await settled();
  expect(service.texts()).toEqual(texts());

  replacing.undo();
  await settled();
  expect(service.texts()).toEqual(["Ann", "no", "Ann and Ann"]);
  expect(getState()).toMatchObject({ replaced: null, replaceNote: null, notice: null });
});
