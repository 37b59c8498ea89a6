import { expect, test } from "vitest";
import type { LiveTranscriptLine, TranslationDraft } from "../lines";
import { countLiveTail, groupDraftCards, groupParagraphs } from "./group-paragraphs";

const line = (text: string, more: Partial<LiveTranscriptLine> = {}): LiveTranscriptLine => ({
  key: text,
  speaker: "1",
  text,
  translated: null,
  tStartMs: null,
  tEndMs: null,
  ...more,
});
const isJoined = (a: LiveTranscriptLine, b: LiveTranscriptLine, translating = false) =>
  groupParagraphs([a, b], translating).length === 1;
const paragraph = (presentationEpoch: number) =>
  ({ presentationMode: "paragraph", presentationEpoch }) as const;

test.each([
  ["the same voice", line("a"), line("b"), true],
  ["another voice", line("a"), line("b", { speaker: "2" }), false],
  ["unknown voices", line("a", { speaker: "" }), line("b", { speaker: "" }), false],
  ["the same name after a new count of voices", line("a"), line("b", { epochBoundary: true }), false],
  ["150 Japanese characters", line("あ".repeat(150)), line("b"), true],
  ["151 Japanese characters", line("あ".repeat(151)), line("b"), false],
  ["250 others", line("a".repeat(250)), line("b"), true],
  ["251 others", line("a".repeat(251)), line("b"), false],
  ["numbers that the recording left free", line("a", { seq: 1 }), line("b", { seq: 90 }), true],
  [
    "a line that was fetched from elsewhere",
    line("a", { seq: 1, isFetched: true }),
    line("b", { seq: 9 }),
    false,
  ],
  ["a fetched line that follows", line("a", { seq: 1, isFetched: true }), line("b", { seq: 2 }), true],
])("a card goes on or ends after %s", (_, a, b, joined) => {
  expect(isJoined(a, b)).toBe(joined);
});

test("while translating, only lines of one paragraph mode share a card", () => {
  expect(isJoined(line("a", paragraph(1)), line("b", paragraph(1)), true)).toBe(true);
  expect(isJoined(line("a", paragraph(1)), line("b", paragraph(2)), true)).toBe(false);
  expect(isJoined(line("a"), line("b"), true)).toBe(false);
});

const draft = (source: string, speaker = "1"): TranslationDraft => ({
  id: source,
  source,
  translated: "",
  speaker,
});

test("drafts go on in the last card as long as its voice speaks and it has room", () => {
  const card = [line("あ".repeat(100), paragraph(2))];
  const long = draft("い".repeat(60));
  expect(countLiveTail(card, [draft("a"), draft("b", "2"), draft("c")], 2)).toBe(1);
  expect(countLiveTail(card, [long, draft("c")], 2)).toBe(1);
  expect(countLiveTail(card, [draft("a")], 3)).toBe(0);
  expect(countLiveTail([line("a", { presentationMode: "paragraph" })], [draft("a")], 3)).toBe(1);
  expect(groupDraftCards([draft("a"), draft("b"), draft("c", "2")], "paragraph")).toHaveLength(2);
  expect(groupDraftCards([draft("a"), draft("b")], "sentence")).toHaveLength(2);
});
