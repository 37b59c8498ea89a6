import type { TranscriptSpeaker } from "@rurove/api-client/resources/transcript";
import { expect, test } from "vitest";
import { walkPosition } from "../edit/naming/walk-position";
import { exampleSegments } from "../testing/example-segments";
import { readTranscript } from "./transcript-view";

const row = (key: string, more: Partial<TranscriptSpeaker> = {}): TranscriptSpeaker => ({
  key,
  name: null,
  number: null,
  merged_into: null,
  given: false,
  ...more,
});
const SAID = exampleSegments("1 a", "1 b", "2 c", "3 d", "speaker_unknown e", "4 f");

const read = (speakers: TranscriptSpeaker[] = [], speaker_overrides = {}) =>
  readTranscript(SAID, { speakers, speaker_overrides, speaker_order: ["1", "2"] }, true);
const numbers = ({ labelOf }: ReturnType<typeof read>) =>
  SAID.map((segment) => labelOf(segment).name ?? labelOf(segment).number);

test.each([
  ["as they were first heard", [], {}, [1, 1, 2, 3, null, 4]],
  [
    "merged, even in a ring",
    [row("1", { merged_into: "2" }), row("2", { merged_into: "1" })],
    {},
    [2, 2, 1, 3, null, 4],
  ],
  [
    "named, and one sentence given to somebody new",
    [row("1", { name: "Yui" }), row("added_2", { number: 2 })],
    { b: "added_2" },
    ["Yui", 2, 3, 4, null, 5],
  ],
])("speakers are numbered %s", (_, speakers, overrides, expected) => {
  expect(numbers(read(speakers, overrides))).toEqual(expected);
});

test("what one speaker says in a row makes one card, but nobody knows whether two unknown voices are one", () => {
  const said = exampleSegments("1 a", "1 b", "speaker_unknown c", "speaker_unknown d", "2 e");
  const cards = readTranscript(said, null, true).runs.flatMap((run) => run.cards);
  expect(cards.map((card) => card.map(({ id }) => id))).toEqual([["a", "b"], ["c"], ["d"], ["e"]]);
});

test("a paragraph that was given to somebody else leaves the round, and the next one follows", () => {
  const all = new Set(SAID.map(({ id }) => id));
  const merged = [row("2", { merged_into: "1" }), row("3", { merged_into: "1" })];
  const walk = { target: "1", ids: all, current: "c" };
  expect(walkPosition(walk, read(merged))).toMatchObject({ shown: 2, previous: 0, next: 2 });
  expect(walkPosition(walk, read(merged, { c: "4" }))).toMatchObject({
    cards: { length: 2 },
    shown: 2,
    previous: 0,
    next: 1,
    current: null,
  });
});
