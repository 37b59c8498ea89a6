import { beforeEach, expect, it } from "vitest";
import type { RecognitionToken } from "./recognition-token";
import { TranslationTurnAssembler } from "./translation-turn-assembler";

let assembler: TranslationTurnAssembler;
let emitted: string[];
let now: number;

beforeEach(() => {
  emitted = [];
  now = 0;
  assembler = new TranslationTurnAssembler(
    ({ text, translated }, draftId) => emitted.push(`${draftId} ${text} = ${translated}`),
    () => {},
  );
});

function said(text: string, ms = 1000, more: Partial<RecognitionToken> = {}): RecognitionToken {
  const start_ms = now;
  now += ms;
  return {
    text,
    is_final: true,
    speaker: "1",
    language: "ja",
    translation_status: "original",
    start_ms,
    end_ms: now,
    ...more,
  };
}
const translated = (text: string, more: Partial<RecognitionToken> = {}): RecognitionToken => ({
  text,
  is_final: true,
  speaker: "1",
  source_language: "ja",
  translation_status: "translation",
  ...more,
});
/** One message of the service after the other. */
const hear = (...tokens: RecognitionToken[]) => {
  for (const token of tokens) {
    assembler.resetDrafts();
    assembler.add(token);
    assembler.flushReady();
  }
};

it("waits with a sentence for its translation, and until the next one begins", () => {
  hear(said("おはよう。"), translated("Good morning."));
  expect(emitted).toEqual([]);
  expect(assembler.drafts).toEqual([
    { id: "turn:0", source: "おはよう。", translated: "Good morning.", speaker: "1" },
  ]);
  hear(said("始めます。"));
  expect(emitted).toEqual(["turn:0 おはよう。 = Good morning."]);
});

it.each([
  ["as many", ["One. ", "Two."], ["turn:0 一つ。 = One.", "turn:1 二つ。 = Two."]],
  ["fewer", ["One and two."], ["turn:0 一つ。二つ。 = One and two."]],
  ["none", [], ["turn:0 一つ。 = null", "turn:1 二つ。 = null"]],
])("pairs two sentences with %s translated sentences", (_case, translations, expected) => {
  hear(said("一つ。"), said("二つ。"), ...translations.map((text) => translated(text)));
  assembler.finish();
  expect(emitted).toEqual(expected);
});

it("gives a translation to the speaker it names", () => {
  hear(said("はい。"), said("いいえ。", 1000, { speaker: "2" }), translated("No.", { speaker: "2" }));
  assembler.finish();
  expect(emitted).toEqual(["turn:0 はい。 = null", "turn:1 いいえ。 = No."]);
});

it("keeps every translation when one without a speaker finds its place only at the end", () => {
  hear(
    said("一。"),
    translated("One."),
    said("二。", 1000, { speaker: "2" }),
    translated("Two.", { speaker: "2" }),
  );
  hear(said("三。", 1000, { speaker: "3" }), said("四。", 1000, { speaker: "4" }));
  hear(translated("Three.", { speaker: undefined }));
  assembler.finish();
  const text = emitted.join("\n");
  for (const part of ["One.", "Two.", "Three."]) expect(text).toContain(part);
  expect(assembler.drafts).toEqual([]);
});

it("lets nothing wait for ever: 15 seconds of speech, or 30 of finished audio", () => {
  hear(said("返事のない文。"), said("別の人が話し続ける", 16_000, { speaker: "2" }));
  expect(emitted).toEqual(["turn:0 返事のない文。 = null"]);
  hear(translated("Late."));
  assembler.noteFinalAudio(now + 61_000);
  assembler.flushReady();
  expect(emitted).toEqual(["turn:0 返事のない文。 = null", "turn:1 別の人が話し続ける = null"]);
});

it("passes on at once what needs no translation", () => {
  hear(said("Good.", 1000, { translation_status: "none", language: "en" }));
  expect(emitted).toEqual(["turn:0 Good. = null"]);
});

it("cuts whoever speaks without end, and keeps the pieces in order", () => {
  hear(...Array.from({ length: 12 }, (_, index) => said(`part${index} `, 10_000)));
  assembler.finish();
  expect(emitted.length).toBeGreaterThan(2);
  expect(emitted.map((line) => line.replace(/^turn:\d+ | = null$/g, "")).join(" ")).toBe(
    Array.from({ length: 12 }, (_, index) => `part${index}`).join(" "),
  );
});

it("shows translations that may still change below their sentence", () => {
  hear(said("一つ。"), said("二つ"));
  assembler.setDraftTokens([
    { ...said("です。"), is_final: false },
    { ...translated("One."), is_final: false },
  ]);
  expect(assembler.drafts).toEqual([
    { id: "turn:0", source: "一つ。", translated: "One.", speaker: "1" },
    { id: "turn:1", source: "二つです。", translated: "", speaker: "1" },
  ]);
});
