import { type ApiClient, ApiClientError } from "@rurove/api-client/create-client";
import type { TranscriptEditRequest, TranscriptSegment } from "@rurove/api-client/resources/transcript";
import { expect, test, vi } from "vitest";
import { createTranslator } from "../../messages";
import { exampleSegments } from "../testing/example-segments";
import { createEditor } from "./create-editor";
import type { SentenceDraft } from "./create-sentence";

const STATE = { speakers: [], speaker_overrides: {}, speaker_order: ["1", "2"], cut_ranges_ms: [] };
const changed = () => new ApiClientError(409, "conflict", "", { message_key: "transcript_changed" });
const blocked = (reason: string) =>
  new ApiClientError(409, "conflict", "", { message_key: "transcript_edit_blocked", reason });

/** The editor on a service that keeps sentences, knows what others have changed, and refuses what the test wants. */
const editing = (...lines: string[]) => {
  const segments = exampleSegments(...lines);
  const service = {
    segments,
    refusals: [] as Error[],
    asked: [] as TranscriptEditRequest[],
    skipped: [] as string[],
  };
  const change = (
    ids: readonly string[],
    next: (segment: TranscriptSegment) => Partial<TranscriptSegment>,
  ) => {
    service.segments = service.segments.map((segment) =>
      ids.includes(segment.id) ? { ...segment, ...next(segment) } : segment,
    );
    return service.segments.filter(({ id }) => ids.includes(id));
  };
  const carryOut = (request: TranscriptEditRequest) => {
    if (request.kind === "edit")
      return change([request.segment_id], () => ({ text_ja: request.text, edited: true }));
    if (request.kind === "cut" || request.kind === "uncut")
      return change(request.segment_ids, () => ({ cut: request.kind === "cut" }));
    if (request.kind === "replace")
      return change(
        request.targets.map(({ segment_id }) => segment_id),
        ({ text_ja }) => ({
          text_ja: text_ja.replaceAll(new RegExp(request.query, "gi"), request.replacement),
        }),
      );
    return [];
  };
  const client = {
    get: async () => ({ transcript: service.segments, transcript_state: STATE }),
    post: async (path: string, request: TranscriptEditRequest) => {
      if (path.endsWith("/undo")) return { segments, state: STATE, revision: "r", skipped: service.skipped };
      service.asked.push(request);
      const refusal = service.refusals.shift();
      if (refusal) throw refusal;
      return { segments: carryOut(request), state: STATE, revision: "r1" };
    },
  } as unknown as ApiClient;
  const onLock = vi.fn();
  let left: SentenceDraft | null = null;
  const kept = {
    read: async () => left ?? undefined,
    write(draft: SentenceDraft | null) {
      left = draft;
    },
  };
  const editor = createEditor({
    client,
    sessionId: "m",
    transcript: segments,
    state: STATE,
    hasNaming: true,
    initialSelectedId: null,
    kept,
    onChange() {},
    onLock,
    play() {},
    t: createTranslator("ja", "common.transcriptEdit"),
  });
  const { getState } = editor.editing.store;
  const texts = () => getState().segments.map(({ text_ja }) => text_ja);
  /** Until nothing is under way any more */
  const settled = () =>
    vi.waitFor(() => expect(getState()).toMatchObject({ isWorking: false, isSaving: false }));
  return { ...editor, service, kept, getState, texts, settled, onLock };
};

test("another sentence opens only when the one before is saved", async () => {
  const { editing: edit, service, getState, texts } = editing("1 One", "1 Two");
  await edit.activate("a");
  edit.type("One!");
  service.refusals.push(new TypeError("offline"));
  await edit.activate("b");
  expect(getState()).toMatchObject({ edited: { id: "a" }, selectedId: "a", editError: "failed" });
  await edit.activate("b");
  expect(getState()).toMatchObject({ edited: { id: "b" }, selectedId: "b", savedId: "a", editError: null });
  expect(texts()).toEqual(["One!", "Two"]);
  expect(service.asked.at(-1)).toEqual({ kind: "edit", segment_id: "a", expected_text: "One", text: "One!" });
});

test.each([
  ["as it was", "One", true, 0],
  ["with a line break", "One\n", true, 0],
  ["emptied", "  ", false, 0],
  ["with a pasted second line", "One\r\ntwo ", true, 1],
])("a sentence left %s", async (_, text, isLeft, requests) => {
  const { editing: edit, service } = editing("1 One");
  await edit.activate("a");
  edit.type(text);
  expect(await edit.saveSentence()).toBe(isLeft);
  expect(service.asked).toHaveLength(requests);
});

test("a correction is kept until it is saved, and taken up again where it was left", async () => {
  const { editing: edit, service, kept } = editing("1 One", "1 Two");
  await edit.activate("a");
  edit.type("One and more");
  service.refusals.push(new TypeError("signed out"));
  expect(await edit.saveSentence()).toBe(false);

  const { editing: next, kept: stored, ...again } = editing("1 One", "1 Two");
  stored.write((await kept.read()) ?? null);
  await next.resume();
  expect(again.getState().edited).toEqual({ id: "a", base: "One" });
  expect(next.typed()).toBe("One and more");
  await next.saveSentence();
  expect(again.texts()).toEqual(["One and more", "Two"]);
  expect(await stored.read()).toBeUndefined();
});

test.each([
  ["what somebody else has corrected meanwhile stays, and is shown", "Theirs", false, "changed"],
  ["a correction whose answer was lost is nobody else's", "Mine", true, null],
])("%s", async (_, now, isSaved, notice) => {
  const { editing: edit, service, getState, texts } = editing("1 One", "1 Two");
  await edit.activate("a");
  edit.type("Mine");
  service.segments = exampleSegments(`1 ${now}`, "1 Two");
  service.refusals.push(changed());
  expect(await edit.saveSentence()).toBe(isSaved);
  expect(texts()).toEqual([now, "Two"]);
  expect(getState()).toMatchObject({ edited: null, notice, focus: ["row:a", "close"] });
});

test("words that somebody else's change kept from being saved can be taken again, on top of theirs", async () => {
  const { editing: edit, service, getState, texts } = editing("1 One", "1 Two");
  await edit.activate("a");
  edit.type("Mine");
  service.segments = exampleSegments("1 Theirs", "1 Two");
  service.refusals.push(changed());
  await edit.saveSentence();
  expect(getState().unsaved).toEqual([{ id: "a", text: "Mine" }]);
  await edit.takeAgain("a");
  expect([getState().edited, edit.typed()]).toEqual([{ id: "a", base: "Theirs" }, "Mine"]);
  await edit.saveSentence();
  expect(texts()).toEqual(["Mine", "Two"]);
  expect(getState().unsaved).toEqual([]);

  await edit.activate("b");
  edit.type("Too late");
  service.refusals.push(blocked("generating"));
  await edit.saveSentence();
  expect(getState()).toMatchObject({ lock: "generating", unsaved: [{ id: "b", text: "Too late" }] });
});

test("a locked transcript can be read and searched, but nothing else; other refusals lock nothing", async () => {
  const { editing: edit, cutting, replacing, service, getState, settled, onLock } = editing("1 One", "1 Two");
  cutting.enter();
  await settled();
  cutting.pick("a");
  service.refusals.push(blocked("queued"), blocked("generating"));
  cutting.apply();
  await settled();
  expect(getState()).toMatchObject({ lock: null, notice: "failed", isCutting: true });
  cutting.apply();
  await settled();
  expect(onLock.mock.calls).toEqual([["generating"]]);
  expect(getState()).toMatchObject({ lock: "generating", isCutting: false, pick: null });
  await edit.activate("b");
  expect(getState()).toMatchObject({ edited: null, selectedId: "b" });
  await replacing.toggle();
  expect(getState().search.open).toBe(true);
});

test("a stretch is picked from end to end and cut whole, and comes back but for what was changed since", async () => {
  const { editing: edit, cutting, service, getState, settled } = editing("1 a", "1 b", "2 c", "2 d");
  cutting.pick("d");
  cutting.pick("b");
  cutting.apply();
  await settled();
  expect(getState().segments.map(({ cut }) => cut)).toEqual([false, true, true, true]);
  cutting.pick("a");
  cutting.pick("b");
  cutting.apply();
  await settled();
  expect(service.asked.at(-1)).toEqual({ kind: "cut", segment_ids: ["a", "b"] });
  service.skipped = ["b", "c"];
  edit.undoSnack();
  await settled();
  expect(getState().segments.some(({ cut }) => cut)).toBe(false);
  expect(getState().snack).toEqual({ message: expect.stringContaining("2"), revision: null });
});

test("replacing sends only what would read differently; the way back goes with the next search", async () => {
  const { replacing, service, getState, texts, settled } = editing("1 An abc", "1 The ABC", "2 no");
  await replacing.toggle();
  replacing.search("abc");
  replacing.replaceWith("ABC");
  replacing.replaceAll();
  await settled();
  expect(texts()).toEqual(["An ABC", "The ABC", "no"]);
  expect(service.asked).toMatchObject([{ targets: [{ segment_id: "a", expected_text: "An abc" }] }]);
  expect(getState().replaced).toMatchObject({ count: 1, revision: "r1" });
  replacing.search("ABC");
  replacing.replace(["a", "b"]);
  await settled();
  expect(service.asked).toHaveLength(1);
  expect(getState()).toMatchObject({ replaced: null, replaceNote: expect.stringContaining("ABC") });
});
