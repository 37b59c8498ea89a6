import { afterEach, beforeEach, describe, expect, it, vi } from "vitest";
import type { PcmBytes } from "../pcm/pcm-frame";
import { RecognitionClient } from "./recognition-client";
import type { RecognitionConnectParams } from "./recognition-config";
import type { Utterance } from "./recognition-token";

const PARAMS: RecognitionConnectParams = { apiKey: "key", websocketUrl: "wss://speech.example" };

/** The service's end of a connection. */
class SpeechSocket {
  readyState: number = WebSocket.CONNECTING;
  bufferedAmount = 0;
  sent: unknown[] = [];
  closedWith: unknown[] | null = null;
  onopen = () => {};
  onmessage = (_message: { data: string }) => {};
  onerror = () => {};
  onclose = (_event: { code: number }) => {};
  send = (data: unknown) => void this.sent.push(data);
  close(...reason: unknown[]) {
    this.closedWith = reason;
    this.readyState = WebSocket.CLOSED;
  }
  answer = (message: object) => this.onmessage({ data: JSON.stringify(message) });
}

let socket: SpeechSocket;
let events: string[];
let finals: Utterance[];

const client = () =>
  new RecognitionClient(
    {
      onFinal: (utterance) => finals.push(utterance),
      onStatus: (status) => events.push(status),
      onError: (message) => events.push(message),
      onInterimDrafts: (drafts) =>
        events.push(drafts.map(({ speaker, text }) => `${speaker}:${text}`).join("|")),
    },
    { socketFactory: () => socket as unknown as WebSocket },
  );

async function connected(params: Partial<RecognitionConnectParams> = {}) {
  const recognition = client();
  const connecting = recognition.connect({ ...PARAMS, ...params });
  socket.readyState = WebSocket.OPEN;
  socket.onopen();
  await connecting;
  events = [];
  return recognition;
}

const final = (text: string, start_ms: number, end_ms: number, more: object = {}) => ({
  text,
  is_final: true,
  speaker: "1",
  language: "en",
  start_ms,
  end_ms,
  ...more,
});
const texts = () => finals.map(({ text }) => text);

beforeEach(() => {
  vi.useFakeTimers();
  socket = new SpeechSocket();
  events = [];
  finals = [];
});
afterEach(() => void vi.useRealTimers());

describe("utterances", () => {
  it.each([
    ["a decimal number", ["It is 3.", "5 now."], ["It is 3.5 now."]],
    ["the number of a list", ["Point 3.", " Next one."], ["Point 3.", "Next one."]],
    ["an abbreviation", ["Ask Dr.", " Sato."], ["Ask Dr. Sato."]],
    ["an open quotation", ["彼は「はい。", "分かった」と言った。"], ["彼は「はい。分かった」と言った。"]],
    ["two sentences in one token", ["One. Two."], ["One.", "Two."]],
  ])("end where the sentence does: %s", async (_case, tokens, expected) => {
    await connected();
    socket.answer({ tokens: tokens.map((text, index) => final(text, index * 1000, index * 1000 + 900)) });
    expect(texts()).toEqual(expected);
  });

  it("are cut after 15 seconds at a comma or between words, and after 30 seconds anywhere", async () => {
    await connected();
    socket.answer({ tokens: [final("first part,", 0, 16_000)] });
    socket.answer({ tokens: [final("second", 16_000, 32_000), final(" third", 32_000, 33_000)] });
    socket.answer({ tokens: [final("さらに", 33_000, 50_000), final("続く", 50_000, 64_000)] });
    expect(texts()).toEqual(["first part,", "second", "thirdさらに続く"]);
  });

  it("belong to one speaker, with the open words shown below them", async () => {
    await connected();
    socket.answer({
      tokens: [
        final("I think", 0, 500),
        final("Yes", 600, 900, { speaker: "2" }),
        { text: " and", is_final: false, speaker: "2" },
        { text: "Well", is_final: false, speaker: "1" },
      ],
    });
    expect(finals).toEqual([
      {
        text: "I think",
        translated: null,
        speaker: "1",
        tStartMs: 0,
        tEndMs: 500,
        sourceLanguageDurations: { en: 500 },
      },
    ]);
    expect(events).toEqual(["2:Yes and|1:Well"]);
  });
});

describe("the end of a connection", () => {
  it("comes when the service has sent its last words", async () => {
    const recognition = await connected();
    const stopping = recognition.disconnect();
    expect(recognition.disconnect()).toBe(stopping);
    expect([recognition.open, socket.sent.at(-1)]).toEqual([false, ""]);
    socket.answer({ finished: true, tokens: [final("No period", 0, 900)] });
    await stopping;
    expect(texts()).toEqual(["No period"]);
    expect(socket.closedWith).toEqual([1000, "finished"]);
  });

  it.each([
    ["a close", () => socket.onclose({ code: 1006 }), "recognition connection closed (code 1006)"],
    ["an error of the service", () => socket.answer({ error_code: 503, error_message: "busy" }), "busy"],
  ])("loses no final words at %s", async (_case, end, message) => {
    const recognition = await connected();
    socket.answer({ tokens: [final("Half a sen", 0, 900)] });
    end();
    socket.onclose({ code: 1006 });
    expect(texts()).toEqual(["Half a sen"]);
    expect(events).toContain(message);
    expect(recognition.sendAudio(new Uint8Array(2))).toBe(false);
    await expect(recognition.disconnect()).rejects.toThrow();
  });

  it("is not waited for endlessly", async () => {
    const recognition = await connected();
    const stopping = recognition.disconnect(3000);
    const outcome = expect(stopping).rejects.toThrow("recognition finalization timed out");
    await vi.advanceTimersByTimeAsync(3000);
    await outcome;
  });

  it("comes at once when the audio no longer gets through", async () => {
    const recognition = await connected();
    socket.bufferedAmount = 512_001;
    expect(recognition.sendAudio(new Uint8Array(2) as PcmBytes)).toBe(false);
    expect(events).toContain("recognition_backpressure");
    expect(socket.closedWith).toEqual([]);
  });
});

it("gives up on a service that doesn't open the connection", async () => {
  const outcome = expect(client().connect(PARAMS)).rejects.toThrow("recognition connection timed out");
  await vi.advanceTimersByTimeAsync(15_000);
  await outcome;
});

it("tells the service what the meeting needs", async () => {
  const sentConfig = async (params: Partial<RecognitionConnectParams>) => {
    socket = new SpeechSocket();
    await connected(params);
    const { translation, language_hints, context } = JSON.parse(String(socket.sent[0]));
    return { translation, language_hints, context };
  };
  const oneWay = { mode: "one_way", sourceLanguage: null, targetLanguage: "vi" } as const;
  expect(await sentConfig({ sourceLanguage: "ja", context: " Launch " })).toEqual({
    language_hints: ["ja"],
    context: { text: "Launch" },
  });
  expect(await sentConfig({ sourceLanguage: "ja", translation: oneWay, translationEnabled: true })).toEqual({
    translation: { type: "one_way", target_language: "vi" },
  });
  const same = { mode: "two_way", languageA: "ja", languageB: "ja" } as const;
  await expect(client().connect({ ...PARAMS, translation: same, translationEnabled: true })).rejects.toThrow(
    "same_language",
  );
});

it("reports the audio position only forwards", async () => {
  const recognition = await connected();
  socket.answer({ final_audio_proc_ms: 5000 });
  socket.answer({ final_audio_proc_ms: 4000 });
  socket.onmessage({ data: "not JSON" });
  expect(recognition.finalizedMs).toBe(5000);
});
