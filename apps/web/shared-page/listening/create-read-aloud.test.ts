import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { sharedSentence } from "../testing/shared-sentence";
import type { ShownWords } from "./create-listening";
import { createReadAloud } from "./create-read-aloud";

const spoken: { text: string; rate: number; end: () => void }[] = [];

/** A device that says nothing, and tells that it has finished only when the test does */
class Utterance extends EventTarget {
  rate = 1;
  constructor(readonly text: string) {
    super();
  }
}
const synthesis = {
  getVoices: () => [{ lang: "vi_VN" }],
  speak(said: Utterance) {
    if (said.text.trim())
      spoken.push({ text: said.text, rate: said.rate, end: () => said.dispatchEvent(new Event("end")) });
  },
  cancel: vi.fn(),
};

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal("SpeechSynthesisUtterance", Utterance);
  vi.stubGlobal("speechSynthesis", synthesis);
  vi.stubGlobal("URL", { createObjectURL: () => "blob:", revokeObjectURL() {} });
  vi.spyOn(HTMLMediaElement.prototype, "play").mockResolvedValue();
  vi.spyOn(HTMLMediaElement.prototype, "pause").mockReturnValue();
  spoken.length = 0;
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

const shows = (...segments: ShownWords["segments"]): ShownWords => ({
  segments,
  draft: null,
  isComplete: true,
});
const VI = [1, 2, 3].map((seq) => sharedSentence(seq, "価格です。", `Giá số ${seq}.`));
/** In a meeting in which nothing was said yet */
function openReader(getSpeech: () => Promise<Blob>) {
  const reader = createReadAloud({ getSpeech });
  reader.follow(shows());
  return reader;
}
const tick = (ms = 250) => vi.advanceTimersByTimeAsync(ms);
const texts = () => spoken.map(({ text }) => text);

test("a voice that never ends holds up nothing, and what is late is read faster", async () => {
  const reader = openReader(vi.fn());
  reader.start("vi");
  reader.follow(shows(...VI.slice(0, 2)));
  await tick();
  expect(texts()).toEqual(["Giá số 1."]);
  expect(reader.getState().readingKey).toBe("s1");
  await tick(2000 + 200 * 9);
  expect(spoken.map(({ text, rate }) => [text, rate])).toEqual([
    ["Giá số 1.", 1.25],
    ["Giá số 2.", 1],
  ]);
});

test("another language begins anew, without waiting for a sound that is still on its way", async () => {
  const getSpeech = vi.fn(() => new Promise<Blob>(() => {}));
  const reader = openReader(getSpeech);
  reader.start("ja");
  const ja = sharedSentence(1, "Được rồi.", "わかりました。");
  reader.follow(shows(ja));
  await tick();
  expect(getSpeech).toHaveBeenCalledWith({ text: "わかりました。", language: "ja", seq: 1 });
  reader.start("vi");
  expect(reader.getState()).toMatchObject({ isListening: true, readingKey: null });
  reader.follow(shows(ja, sharedSentence(2, "価格です。", "Giá số 2.")));
  await tick();
  expect(texts()).toEqual(["Giá số 2."]);
});

test("who stops hears nothing more, also of what was asked for before", async () => {
  const speech = new Promise<Blob>((resolve) => setTimeout(() => resolve(new Blob()), 1000));
  const reader = openReader(() => speech);
  reader.letPhoneRead(false);
  reader.start("vi");
  reader.follow(shows(...VI));
  await tick();
  reader.stop();
  vi.mocked(HTMLMediaElement.prototype.play).mockClear();
  await tick(10_000);
  expect(HTMLMediaElement.prototype.play).not.toHaveBeenCalled();
  expect(reader.getState()).toMatchObject({ isListening: false, readingKey: null });
});
