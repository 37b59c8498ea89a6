import { beforeEach, describe, expect, test } from "vitest";
import type { PcmFrame } from "./pcm-frame";
import { PcmFrameQueue } from "./pcm-frame-queue";

const SECOND = 16_000;
/** One second of sound, whose samples count the milliseconds of their place. */
const second = (number: number): PcmFrame => ({
  pcm: new Uint8Array(Int16Array.from({ length: SECOND }, (_, at) => at).buffer),
  startMs: number * 1_000,
  samples: SECOND,
});

let queue: PcmFrameQueue;
beforeEach(() => {
  queue = new PcmFrameQueue();
});
const push = (from: number, to: number, send = false) => {
  const accepted = [];
  for (let number = from; number < to; number += 1) {
    accepted.push(queue.push(second(number)));
    if (send) queue.sent();
  }
  return accepted;
};
const starts = (frames: PcmFrame[]) => frames.map(({ startMs }) => startMs / 1_000);

describe("while a connection works", () => {
  test("what was sent is kept for a minute", () => {
    push(0, 100, true);
    expect(queue.overflowed).toBe(false);
    expect([starts(queue.earlier)[0], queue.earlier.length, queue.frames.length]).toEqual([40, 40, 20]);
    expect([queue.waiting, queue.next]).toEqual([0, undefined]);
  });

  test("what nobody sends is dropped after 20 seconds, and that is told", () => {
    push(0, 25);
    expect([queue.overflowed, queue.frames.length, queue.backlogMs, queue.next?.startMs]).toEqual([
      true,
      20,
      20_000,
      5_000,
    ]);
  });
});

describe("while nothing can be sent", () => {
  test("everything waits until the limit, behind a minute that was sent", () => {
    push(0, 100, true);
    queue.hold(300_000, 60_000);
    expect(push(100, 401).filter((accepted) => !accepted)).toHaveLength(1);
    expect([queue.overflowed, queue.backlogMs, queue.next?.startMs]).toEqual([true, 300_000, 100_000]);
    expect(starts(queue.frames)[0]).toBe(40);
    expect(queue.rewind(40_000)).toBe(true);
  });

  test("what waits can be handed over, and what was sent stays", () => {
    push(0, 10, true);
    queue.hold(300_000, 60_000);
    push(10, 13);
    expect(starts(queue.take())).toEqual([10, 11, 12]);
    expect([queue.holding, queue.waiting, queue.samples]).toEqual([false, 0, 10 * SECOND]);
    push(13, 14);
    expect(queue.next?.startMs).toBe(13_000);
  });
});

test.each([
  ["inside a sent frame", 4_250.03, true, 4_250, 3_750],
  ["before everything kept", -500, false, 0, 8_000],
  ["in what was not sent yet", 7_500, true, 6_000, 2_000],
  ["after everything", 9_000, true, 6_000, 2_000],
])("going back to a time %s", (_, ms, covered, nextMs, waitingMs) => {
  push(0, 6, true);
  push(6, 8);
  expect(queue.rewind(ms)).toBe(covered);
  expect([queue.next?.startMs, queue.backlogMs, queue.waitingMs()]).toEqual([nextMs, waitingMs, waitingMs]);
  const next = queue.next as PcmFrame;
  const [first] = new Int16Array(next.pcm.slice().buffer);
  expect([next.pcm.length / 2, first]).toEqual([next.samples, (nextMs % 1_000) * 16]);
});

test("how much there is to send from a given time on", () => {
  expect(queue.waitingMs(0)).toBe(0);
  push(5, 8, true);
  expect([queue.waitingMs(), queue.waitingMs(6_500), queue.waitingMs(0), queue.waitingMs(99_000)]).toEqual([
    0, 1_500, 3_000, 0,
  ]);
});
