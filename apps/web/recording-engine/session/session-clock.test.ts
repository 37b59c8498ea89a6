import { expect, test } from "vitest";
import { createSessionClock } from "./session-clock";

/** A clock that only the test moves. */
const open = () => {
  let nowMs = 5000;
  const steady = { now: () => nowMs, sharedMs: null, setShared() {}, suspend() {}, resume() {} };
  const session = createSessionClock(steady, () => {});
  const wait = (ms: number) => {
    nowMs += ms;
  };
  /** Sound is taken for so long. Answers with the time of its beginning. */
  const hear = (ms: number, agoMs = 0) => {
    const startMs = session.soundBegins(agoMs);
    wait(ms - agoMs);
    session.hear(startMs + ms);
    return startMs;
  };
  return { session, wait, hear };
};

test("it begins with the first sound, stands in a pause, and goes on while nobody records", () => {
  const { session, wait, hear } = open();
  wait(700);
  expect([session.now(), hear(10_000, 300)]).toEqual([0, 0]);
  // The last piece is still on its way when somebody pauses.
  wait(40);
  session.pause();
  wait(60_000);
  expect([session.now(), hear(5000)]).toEqual([10_000, 10_000]);
  wait(30_000);
  expect([session.now(), hear(1000)]).toEqual([45_000, 45_000]);
});

test("nothing lies before what others have heard, and what nobody has heard is known", () => {
  const { session, hear } = open();
  hear(2000);
  expect(session.continueFrom(9000)).toBe(0);
  expect(hear(1000)).toBe(9000);
  expect(session.continueFrom(30_000, 42_000)).toBe(12_000);
  expect(hear(1000)).toBe(42_000);
});
