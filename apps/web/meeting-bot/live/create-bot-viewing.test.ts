import type { MeetingBot } from "@rurove/api-client/resources/meeting-bots";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { createLiveTranscript } from "../../transcript/live/create-live-transcript";
import { type BotStream, createBotViewing } from "./create-bot-viewing";

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

function watch() {
  const streams: {
    after: number;
    send(name: string, data?: unknown): void;
    end(failure: BotStream["failure"]): void;
  }[] = [];
  const words = createLiveTranscript();
  const onRefused = vi.fn();
  const viewing = createBotViewing({
    bot: { id: "meeting", state: "recording" } as MeetingBot,
    words,
    onRefused,
    openStream(after) {
      const target = new EventTarget();
      const stream = {
        failure: null as BotStream["failure"],
        close: () => {},
        addEventListener: target.addEventListener.bind(target),
      };
      streams.push({
        after,
        send: (name, data) => target.dispatchEvent(new MessageEvent(name, { data: JSON.stringify(data) })),
        end(failure) {
          stream.failure = failure;
          target.dispatchEvent(new Event("error"));
        },
      });
      return stream;
    },
  });
  const close = viewing.open();
  const say = (...seqs: number[]) => {
    for (const seq of seqs)
      streams
        .at(-1)
        ?.send("final", { seq, speaker_key: "1", text_original: `${seq}`, text_translation: null });
    vi.advanceTimersByTime(100);
  };
  return {
    viewing,
    words,
    streams,
    say,
    close,
    onRefused,
    shown: () => words.read().finals.map(({ seq }) => seq),
  };
}
const BROKEN = { reason: "transport_unavailable", status: null } as const;

test("a broken stream goes on after the last sentence, without doubles and without old drafts", () => {
  const { viewing, words, streams, say, shown, close } = watch();
  say(39, 40);
  streams[0]?.send("draft", { tail: [], interim: [{ text: "half a", speaker: "1" }], translation: [] });
  vi.advanceTimersByTime(100);
  expect(words.read().interimDrafts).toHaveLength(1);
  streams[0]?.end(BROKEN);
  expect(words.read().interimDrafts).toEqual([]);
  expect(viewing.state.getState().failures).toBe(1);

  vi.advanceTimersByTime(1000);
  expect(streams[1]?.after).toBe(40);
  streams[1]?.send("open");
  say(40, 41);
  expect(shown()).toEqual([39, 40, 41]);
  expect(viewing.state.getState().failures).toBe(0);

  close();
  vi.advanceTimersByTime(60_000);
  expect(streams).toHaveLength(2);
});

test("what was heard right before the break counts", () => {
  const { streams, shown } = watch();
  streams[0]?.send("final", { seq: 7, speaker_key: "1", text_original: "7", text_translation: null });
  streams[0]?.end(BROKEN);
  vi.advanceTimersByTime(1000);
  expect([shown(), streams[1]?.after]).toEqual([[7], 7]);
});

test("tries grow rarer; the end that every stream has is nobody's business", () => {
  const { viewing, streams, onRefused } = watch();
  vi.advanceTimersByTime(30 * 60_000);
  streams[0]?.end({ reason: "deadline", status: null });
  expect([streams.length, viewing.state.getState().failures]).toEqual([2, 0]);

  for (const [index, wait] of [1000, 2000, 5000, 15_000, 15_000].entries()) {
    streams.at(-1)?.end(BROKEN);
    vi.advanceTimersByTime(wait - 1);
    expect(streams).toHaveLength(2 + index);
    vi.advanceTimersByTime(1);
    expect(streams).toHaveLength(3 + index);
  }
  expect(onRefused).not.toHaveBeenCalled();
  streams.at(-1)?.end({ reason: "http_status", status: 403 });
  expect(onRefused).toHaveBeenCalledOnce();
});
