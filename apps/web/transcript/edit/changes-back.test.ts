import type { TranscriptEditRequest } from "@rurove/api-client/resources/transcript";
import { expect, test } from "vitest";
import { changesBack } from "./changes-back";
import { differences, isCarriedOut } from "./is-carried-out";
import { createTranscriptService } from "./testing/transcript-service";

const everything = (from: string, to: { key: string } | { name: string }): TranscriptEditRequest => ({
  kind: "speaker",
  from,
  segment_ids: null,
  to,
});
const replacing = (query: string, replacement: string, ...texts: string[]): TranscriptEditRequest => ({
  kind: "replace",
  query,
  replacement,
  targets: texts.map((expected_text, index) => ({ segment_id: "abcd"[index] as string, expected_text })),
});
const LINES = ["An abc", "The ABC of abc", "No ab", "abcd"] as const;

/** Speaker 1 says the first two sentences, 2 and 3 the others. */
test.each<[what: string, change: TranscriptEditRequest, before?: TranscriptEditRequest[]]>([
  [
    "a cut over what was cut already",
    { kind: "cut", segment_ids: ["a", "b", "c"] },
    [{ kind: "cut", segment_ids: ["b"] }],
  ],
  [
    "an end of a cut",
    { kind: "uncut", segment_ids: ["a", "b"] },
    [{ kind: "cut", segment_ids: ["a", "b", "c"] }],
  ],
  ["a word that grows", replacing("abc", "abc def", ...LINES.slice(0, 2))],
  ["a word that is there already", replacing("AN", "abc", LINES[0])],
  ["a name", everything("1", { name: "Mai" })],
  ["another name", everything("1", { name: "Lan" }), [everything("1", { name: "Mai" })]],
  ["two speakers in one", everything("2", { key: "1" })],
  [
    "a third in one that has a name and a second",
    everything("3", { key: "1" }),
    [everything("1", { name: "Mai" }), everything("2", { key: "1" })],
  ],
  ["a paragraph of somebody new", { kind: "speaker", from: "1", segment_ids: ["a"], to: { name: "Mai" } }],
  ["a paragraph of another", { kind: "speaker", from: "1", segment_ids: ["a", "b"], to: { key: "2" } }],
  [
    "a reset",
    { kind: "speaker_reset", key: "1" },
    [everything("1", { name: "Mai" }), everything("2", { key: "1" })],
  ],
])("%s is recognised, and led back", (_, change, earlier = []) => {
  const { edit, content } = createTranscriptService(
    ...LINES.map((line, index) => `${[1, 1, 2, 3][index]} ${line}`),
  );
  earlier.forEach(edit);
  const before = content();
  expect(isCarriedOut(change, before, before)).toBe(false);
  edit(change);
  const after = content();
  expect(isCarriedOut(change, before, after)).toBe(true);
  expect(differences(before, after)).not.toEqual([]);
  changesBack(change, before, after).forEach(edit);
  expect(differences(before, content())).toEqual([]);
});
