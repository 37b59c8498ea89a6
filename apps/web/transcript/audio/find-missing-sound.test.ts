import { expect, test } from "vitest";
import { findMissingSound, railOf } from "./find-missing-sound";
import type { MeetingSound } from "./media-time";

const MINUTE_MS = 60_000;
const recording = (id: string, ...stretches: [from: number, to: number][]): MeetingSound => {
  let media = 0;
  const spans = stretches.map(([from, to]) => {
    const media_start_ms = media;
    media += (to - from) * MINUTE_MS;
    return {
      session_start_ms: from * MINUTE_MS,
      session_end_ms: to * MINUTE_MS,
      media_start_ms,
      media_end_ms: media,
    };
  });
  return { id, state: "ready", expires_at: null, duration_ms: media, spans, gaps: [] };
};
/** Somebody speaks without a break. */
const said = (from: number, to: number) => ({ t_start_ms: from * MINUTE_MS, t_end_ms: to * MINUTE_MS });

test.each<[string, MeetingSound[], ReturnType<typeof said>[], [string, number, number][]]>([
  ["in the middle", [recording("a", [0, 5], [7, 10])], [said(0, 5), said(8, 10)], [["a", 5, 7]]],
  ["at the end", [recording("a", [0, 5])], [said(0, 5), said(5, 9)], [["a", 5, 9]]],
  ["at the beginning", [recording("a", [2, 5])], [said(0, 5)], [["a", 0, 2]]],
  ["between two recordings", [recording("b", [7, 9]), recording("a", [0, 5])], [said(0, 9)], [["a", 5, 7]]],
  ["not where another recording has it", [recording("a", [0, 9]), recording("b", [2, 3])], [said(0, 9)], []],
  ["not for the last word of a killed page", [recording("a", [0, 5])], [said(0, 5.04)], []],
  ["not before all is there", [{ ...recording("a", [0, 5]), state: "finalizing" }], [said(0, 9)], []],
])("sound is missing %s", (_, recordings, segments, expected) => {
  const found = findMissingSound(recordings, segments).map(({ recordingId, stretch }) => [
    recordingId,
    ...stretch.map((ms) => ms / MINUTE_MS),
  ]);
  expect(found).toEqual(expected);
});

test("each recording has its own stretch of the meeting's time, with what is missing after it", () => {
  const first = recording("a", [0, 5], [7, 10]);
  const second = recording("b", [13, 15]);
  const holes = findMissingSound([first, second], [said(0, 16)]);
  const minutes = (...times: number[]) => times.map((time) => time * MINUTE_MS);
  expect([first, second].map((one) => railOf(one, holes))).toEqual([
    { startMs: 0, endMs: 13 * MINUTE_MS, missing: [minutes(5, 7), minutes(10, 13)] },
    { startMs: 13 * MINUTE_MS, endMs: 16 * MINUTE_MS, missing: [minutes(15, 16)] },
  ]);
});
