import { describe, expect, it } from "vitest";
import type { RecognitionToken } from "../recognition/recognition-token";
import { detectScript } from "./detect-script";
import { PunctuationMonitor } from "./punctuation-monitor";
import { RecognitionStallMonitor } from "./recognition-stall-monitor";
import { TranslationScriptMonitor } from "./translation-script-monitor";

const token = (text: string, start_ms: number, more: Partial<RecognitionToken> = {}): RecognitionToken => ({
  text,
  is_final: true,
  start_ms,
  end_ms: start_ms + 1000,
  ...more,
});

describe("punctuation", () => {
  const stateAfter = (texts: string[], pauseMs = 0) => {
    const monitor = new PunctuationMonitor();
    texts.forEach((text, index) => void monitor.add(token(text, index * (1000 + pauseMs))));
    return monitor.state;
  };
  const plain = Array.from({ length: 40 }, () => "no mark");

  it.each([
    ["none", plain, "degraded"],
    ["two marks", plain.with(35, "a mark.").with(36, "another, and"), "healthy"],
    ["numbers only", plain.with(35, "it is 3.").with(36, "5 or 2,500").with(37, "and 1.5"), "degraded"],
  ])("is missed where there is %s", (_case, texts, expected) => expect(stateAfter(texts)).toBe(expected));

  it("is not missed before half a minute of speech, however long the pauses", () => {
    expect([stateAfter(plain.slice(0, 20), 2000), stateAfter(plain, 2000)]).toEqual(["filling", "degraded"]);
  });
});

it.each([
  [85_000, true],
  [70_000, false],
])("calls a connection stalled that has %i ms of audio and finishes nothing", (deliveredMs, expected) => {
  const monitor = new RecognitionStallMonitor(false);
  monitor.progress(0, 60_000, 60_000);
  expect(monitor.progress(20_000, deliveredMs, 60_000)).toBe(expected);
});

it("misses the translation after half a minute of speech", () => {
  const monitor = new RecognitionStallMonitor(true);
  const speech = Array.from({ length: 30 }, (_, index) =>
    token("x", index * 1000, { translation_status: "original" }),
  );
  expect(speech.map((one) => monitor.add(one)).indexOf(true)).toBe(29);
  expect(monitor.add(token("y", 0, { translation_status: "translation" }))).toBe(false);
});

it.each([
  ["打ち合わせを始めます", "japanese"],
  ["会議開始", "chinese"],
  ["Chúng ta bắt đầu cuộc họp", "vietnamese"],
  ["L’été, nous préparons la fête", "latin"],
  ["Начнём", "cyrillic"],
  ["123", "none"],
])("reads the script of %s", (text, script) => expect(detectScript(text)).toBe(script));

it("notices translations that only repeat the speech, but takes names in Latin letters", () => {
  const judge = (translated: string, language: string) => {
    const monitor = new TranslationScriptMonitor({ type: "two_way", language_a: "ja", language_b: "en" });
    for (let count = 0; count < 5; count++) monitor.add({ source: "long enough", translated, language });
    return monitor.state;
  };
  expect([judge("そのままです", "ja"), judge("RUROVE", "en"), judge("Fine.", "ja")]).toEqual([
    "degraded",
    "healthy",
    "healthy",
  ]);
});
