// @vitest-environment node
import type { ApiClient } from "@rurove/api-client/create-client";
import "fake-indexeddb/auto";
import { beforeEach, expect, test } from "vitest";
import { text } from "../lib/complete";
import { endSession } from "../lib/of-session";
import { registerApiClient } from "../service/registry";
import { forgetMeeting } from "./forget-meeting";
import { forgetOutdated } from "./forget-outdated";
import { KEPT_STORES, type KeptOwner, openKeptDatabase } from "./kept-database";
import { createKeptDraft } from "./kept-draft";
import { findUnreadTexts } from "./kept-texts";
import { writeKept } from "./write-kept";

const DAY_MS = 24 * 60 * 60 * 1000;

/** A text of these two kinds, as if it were a field's. */
const textOf = (client: ApiClient, sessionId: string | null, kind: "minutes" | "transcript" = "minutes") =>
  createKeptDraft(client, { kind, sessionId, complete: text });
/** The service is out of reach: what lies on this computer needs none. */
const signedIn = (userId: string, orgId: string): ApiClient => {
  const client = {} as ApiClient;
  registerApiClient(client, { userId, orgId });
  return client;
};

/** A sentence, a sound with two seconds of it and the recorder, as a killed page leaves them. */
const leaveRecording = (sessionId: string, owner: KeptOwner = { userId: "misaki", orgId: "a" }) =>
  writeKept((stores) => {
    const row = { ...owner, sessionId, keptAt: Date.now() };
    const recordingId = `sound of ${sessionId}`;
    const slice = { sessionId, recordingId, sequence: 0, startMs: 0, epoch: 1, pcm: new Uint8Array(2) };
    const segment = { seq: 1, text_ja: "はい。" } as never;
    return [
      stores.objectStore("sentences").put({ ...row, seq: 1, recorderId: undefined, segment }),
      stores.objectStore("sound").put({ ...row, recordingId, idempotencyKey: "" }),
      stores.objectStore("slices").put({ ...slice, offset: 0 }),
      stores.objectStore("slices").put({ ...slice, offset: 2 }),
      stores.objectStore("recorders").put({ ...row, recorderId: "page" }),
    ];
  });

/** The meetings that each store still knows. */
const kept = async () => {
  const database = await openKeptDatabase();
  const rows = await Promise.all(KEPT_STORES.map((name) => database.getAll(name)));
  return rows.map((found) => found.map(({ sessionId }) => sessionId));
};

beforeEach(async () => {
  const database = await openKeptDatabase();
  await Promise.all(KEPT_STORES.map((name) => database.clear(name)));
});

test("what was typed comes back to its member, in its organisation, meeting and place alone", async () => {
  const client = signedIn("misaki", "a");
  textOf(client, "m1").write("typed");
  expect(await textOf(signedIn("misaki", "a"), "m1").read()).toBe("typed");
  expect(await textOf(client, "m1", "transcript").read()).toBeUndefined();
  expect(await textOf(client, "m2").read()).toBeUndefined();
  expect(await textOf(client, null).read()).toBeUndefined();
  expect(await textOf(signedIn("misaki", "b"), "m1").read()).toBeUndefined();
  expect(await textOf(signedIn("naoto", "a"), "m1").read()).toBeUndefined();
  textOf(client, "m1").write(null);
  expect(await textOf(client, "m1").read()).toBeUndefined();
});

test("what a save still says after its session doesn't stand over what was typed in the next one", async () => {
  const [before, after] = [signedIn("misaki", "a"), signedIn("misaki", "a")];
  textOf(before, "m1").write("typed");
  endSession(before);
  textOf(after, "m1").write("typed on");
  textOf(before, "m1").write("typed");
  expect(await textOf(after, "m1").read()).toBe("typed on");
});

test.each([
  ["nobody types", undefined],
  ["somebody types there", "typed"],
  ["an editor finds nothing to keep", null],
])("words that this version can't read stay beside the field while %s", async (_, typed) => {
  const client = signedIn("misaki", "a");
  const place = { kind: "minutes", sessionId: "m1", complete: text } as const;
  const owner = { userId: "misaki", orgId: "a", sessionId: "m1" };
  const database = await openKeptDatabase();
  await database.put("texts", {
    ...owner,
    subject: "minutes",
    keptAt: 1,
    draft: { body: "earlier", id: "" },
  });
  const draft = createKeptDraft(client, place);
  const opened = draft.read();
  if (typed !== undefined) draft.write(typed);
  await opened;
  expect(await findUnreadTexts(client, place)).toMatchObject([{ words: "earlier" }]);
  expect((await draft.read()) ?? null).toBe(typed ?? null);
});

test("whoever types before a slow disk has answered covers nothing that an earlier page has left", async () => {
  const client = signedIn("misaki", "a");
  const place = { kind: "minutes", sessionId: "m1", complete: text } as const;
  createKeptDraft(client, place).write("earlier");
  const draft = createKeptDraft(client, place);
  const opened = draft.read();
  draft.write("t");
  draft.write("typed");
  await opened;
  expect(await draft.read()).toBe("typed");
  expect(await findUnreadTexts(client, place)).toMatchObject([{ words: "earlier" }]);

  // Undone before the answer, or thrown away: the field takes what was there.
  const next = createKeptDraft(client, place);
  const reopened = next.read();
  next.write("t");
  next.write(null);
  expect(await reopened).toBe("typed");
  expect(await next.read()).toBe("typed");
});

test("with a meeting goes all that waited for it, and nothing else", async () => {
  for (const meeting of ["m1", "m10"]) {
    await leaveRecording(meeting);
    textOf(signedIn("misaki", "a"), meeting).write("typed");
  }
  await textOf(signedIn("misaki", "a"), "m1").read();
  await forgetMeeting("m1");
  expect(await kept()).toEqual([["m10"], ["m10"], ["m10", "m10"], ["m10"], ["m10"]]);
});

test("after two weeks by the service's clock nothing is left, whoever said or typed it", async () => {
  const now = Date.now();
  const somebody = { userId: "somebody", orgId: "b" };
  await leaveRecording("old", somebody);
  await writeKept((stores) => [
    stores
      .objectStore("texts")
      .put({ ...somebody, sessionId: "old", subject: "minutes", draft: "typed", keptAt: 0 }),
  ]);
  await forgetOutdated(now);
  await forgetOutdated(now + 13 * DAY_MS);
  expect(await kept()).toEqual([["old"], ["old"], ["old", "old"], ["old"], ["old"]]);
  await leaveRecording("new");
  await forgetOutdated(now + 14 * DAY_MS);
  expect(await kept()).toEqual([["new"], ["new"], ["new", "new"], [], ["new"]]);
});

test("what finds no room takes nothing with it that was written at the same time", async () => {
  const impossible = writeKept(() => [Promise.reject(new DOMException("", "QuotaExceededError"))]);
  const possible = leaveRecording("m1");
  expect(await Promise.all([impossible, possible])).toEqual([false, true]);
  expect((await kept())[0]).toEqual(["m1"]);
});
