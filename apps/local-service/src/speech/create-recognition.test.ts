import { expect, test } from "vitest";
import { AUDIO_BYTES_PER_MS } from "../store/records/recordings";
import { createRecognition, type Token } from "./create-recognition";

const tone = (ms: number) => {
  const samples = Buffer.alloc(ms * AUDIO_BYTES_PER_MS);
  for (let at = 0; at < samples.length; at += 2) samples.writeInt16LE((at / 2) % 40 < 20 ? 4000 : -4000, at);
  return samples;
};
const silence = (ms: number) => Buffer.alloc(ms * AUDIO_BYTES_PER_MS);

const sentence = {
  speaker: "1",
  language: "ja",
  text: "予算は来週決めます。",
  translation: { language: "en", text: "We decide the budget next week." },
  ms: 1800,
};
const textOf = (tokens: Token[], status: Token["translation_status"]) =>
  tokens
    .filter((token) => token.translation_status === status)
    .map(({ text }) => text)
    .join("");

test("speech grows word by word into a final sentence with its translation, on the socket's own clock", () => {
  const recognition = createRecognition(() => sentence);
  const results = recognition.hear(Buffer.concat([silence(600), tone(1800)]));

  const interim = results.filter(({ tokens }) => tokens.some(({ is_final }) => !is_final));
  const lengths = interim.map(({ tokens }) => textOf(tokens, "original").length);
  expect(lengths).toEqual([...lengths].sort((a, b) => a - b));
  expect(interim.every(({ final_audio_proc_ms }) => final_audio_proc_ms === 600)).toBe(true);

  const { tokens, final_audio_proc_ms } = results.at(-1) ?? { tokens: [], final_audio_proc_ms: 0 };
  expect(tokens.every(({ is_final }) => is_final)).toBe(true);
  expect(textOf(tokens, "original")).toBe(sentence.text);
  expect(textOf(tokens, "translation").trim()).toBe(sentence.translation.text);
  expect(tokens[0]?.start_ms).toBe(600);
  expect(final_audio_proc_ms).toBe(2400);
});

test("at ten times the speed as many sentences take a tenth of the sound, and grow all the same", () => {
  const results = createRecognition(() => sentence, { speed: 10 }).hear(tone(1800));
  const finals = results.filter(({ tokens }) => tokens.some(({ is_final }) => is_final));
  expect(finals.map(({ tokens }) => textOf(tokens, "original"))).toEqual(Array(10).fill(sentence.text));
  expect(results).toHaveLength(60);
});

test("silence says nothing but is reported as done; a pause and the end of the audio close a sentence", () => {
  const recognition = createRecognition(() => sentence);
  const quiet = recognition.hear(silence(30_000));
  expect(quiet.flatMap(({ tokens }) => tokens)).toEqual([]);
  expect(quiet.at(-1)?.final_audio_proc_ms).toBe(30_000);

  const paused = recognition.hear(Buffer.concat([tone(600), silence(900)])).at(-1);
  expect(textOf(paused?.tokens ?? [], "original")).toBe(sentence.text);

  recognition.hear(tone(600));
  expect(textOf(recognition.finish().tokens, "original")).toBe(sentence.text);
});
