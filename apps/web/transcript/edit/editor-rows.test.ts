import { expect, test } from "vitest";
import { createTranscriptReader, readTranscript } from "../speakers/transcript-view";
import { exampleSegments } from "../testing/example-segments";
import { createEditorRows } from "./editor-rows";
import { beginEditorState, type EditorState, NO_IDS } from "./editor-state";

const SAID = exampleSegments("1 a", "1 b", "2 c", "3 d", "3 e", "1 f", "2 g");
const HIGHLIGHTS = { matches: NO_IDS, affected: NO_IDS, step: null, focusedId: null };

const withText = (id: string, text_ja: string) =>
  SAID.map((segment) => (segment.id === id ? { ...segment, text_ja, edited: true } : segment));

test("whatever is laid over the cards or taken off again, they read as if they were made anew", () => {
  const read = createTranscriptReader(true);
  const rowsOf = createEditorRows();
  let state: EditorState = beginEditorState(SAID, null, null);
  const changes: Partial<EditorState>[] = [
    { selectedId: "c", edited: { id: "c", base: "c" } },
    { selectedId: "g", edited: null, corrections: [{ id: "c", text: "C", hasFailed: true }] },
    { segments: withText("c", "C"), corrections: [], savedId: "c" },
    { isCutting: true, pick: { anchor: "e", end: "b" } },
    { pick: null, held: new Set(["b", "f"]) },
    { isCutting: false, held: NO_IDS, segments: SAID.map((one) => ({ ...one, cut: one.id === "d" })) },
    { lock: "approved", playingId: "a" },
  ];
  for (const change of changes) {
    state = { ...state, ...change };
    const anew = createEditorRows()(state, readTranscript(state.segments, null, true), HIGHLIGHTS);
    expect(rowsOf(state, read(state.segments, null), HIGHLIGHTS)).toEqual(anew);
  }
});

test("a correction draws its own card anew, and no sentence leaves its card for it", () => {
  const read = createTranscriptReader(true);
  const rowsOf = createEditorRows();
  const rows = (segments: typeof SAID) =>
    rowsOf(beginEditorState(segments, null, null), read(segments, null), HIGHLIGHTS);
  const before = rows(SAID);
  const after = rows(withText("d", "long enough for a card of its own. ".repeat(10)));
  expect(after.map((row, place) => row === before[place])).toEqual([true, true, false, true, true]);
  expect(after[2]?.segments.map(({ id }) => id)).toEqual(["d", "e"]);
});
