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
  ["in the middle", [recording("a", [0, 5], [7, 10])], [said(0, 10)], [["a", 5, 7]]],
  ["at the end", [recording("a", [0, 5])], [said(0, 5), said(5, 9)], [["a", 5, 9]]],
  ["at the beginning", [recording("a", [2, 5])], [said(0, 5)], [["a", 0, 2]]],
  ["between two recordings", [recording("b", [7, 9]), recording("a", [0, 5])], [said(0, 9)], [["a", 5, 7]]],
  ["not in a pause", [recording("a", [0, 5], [7, 10])], [said(0, 5), said(7, 10)], []],
  ["not where another recording has it", [recording("a", [0, 9]), recording("b", [2, 3])], [said(0, 9)], []],
  ["not for the last word of a killed page", [recording("a", [0, 5])], [said(0, 5.04)], []],
  ["not before all is there", [{ ...recording("a", [0, 5]), state: "finalizing" }], [said(0, 9)], []],
])("words without sound %s", (_, recordings, segments, expected) => {
  const found = findMissingSound(recordings, segments).map(({ recordingId, stretch }) => [
    recordingId,
    ...stretch.map((ms) => ms / MINUTE_MS),
  ]);
  expect(found).toEqual(expected);
});

test("a rail has room for what is missing, and playing passes over it", () => {
  const holes = findMissingSound([recording("a", [0, 5], [7, 10])], [said(0, 12)]);
  const rail = railOf("a", holes);
  const minutes = (...times: number[]) => times.map((time) => time * MINUTE_MS);
  expect(rail.holes).toEqual([minutes(5, 7), minutes(10, 12)]);
  expect(minutes(0, 4, 5, 6).map(rail.ofMedia)).toEqual(minutes(0, 4, 7, 8));
  expect(minutes(4, 6, 8, 11).map(rail.toMedia)).toEqual(minutes(4, 5, 6, 8));
});
