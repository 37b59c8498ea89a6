import type { AudioRecording } from "@rurove/api-client/resources/audio-recordings";
import { expect, test } from "vitest";
import { cutMediaRanges, mediaTimeAt, segmentMediaRange, sessionTimeAt, skipTargetAt } from "./media-time";

/** Ten seconds of the meeting, five that nobody has recorded, then two joined stretches with a gap in the second. */
const recording: AudioRecording = {
  id: "r",
  session_id: "m",
  state: "ready",
  expires_at: "2026-10-01T00:00:00Z",
  duration_ms: 30_000,
  stored_bytes: 1,
  download_allowed: true,
  spans: [
    { session_start_ms: 0, session_end_ms: 10_000, media_start_ms: 0, media_end_ms: 10_000 },
    { session_start_ms: 15_000, session_end_ms: 25_000, media_start_ms: 10_000, media_end_ms: 20_000 },
    { session_start_ms: 25_000, session_end_ms: 35_000, media_start_ms: 20_000, media_end_ms: 30_000 },
  ],
  gaps: [{ start_ms: 28_000, end_ms: 29_000 }],
};
const BEFORE_EXPIRY = Date.parse("2026-09-01T00:00:00Z");

test.each([
  ["inside a stretch", [16_000, 17_000], [11_000, 12_000]],
  ["over two that follow each other", [24_000, 26_000], [19_000, 21_000]],
  ["over what is missing", [9000, 16_000], null],
  ["touching a gap", [32_000, 33_500], null],
])("a statement %s", (_, [start = 0, end = 0], place) => {
  const found = segmentMediaRange([recording], { t_start_ms: start, t_end_ms: end }, BEFORE_EXPIRY);
  expect(found && [found.mediaStartMs, found.mediaEndMs]).toEqual(place);
});

test("nothing is heard of an expired recording, or where two recordings disagree", () => {
  const said = { t_start_ms: 1000, t_end_ms: 2000 };
  expect(segmentMediaRange([recording], said, Date.parse("2026-10-02T00:00:00Z"))).toBeNull();
  expect(segmentMediaRange([recording, { ...recording, id: "s" }], said, BEFORE_EXPIRY)).toBeNull();
});

test("a cut over what is missing is left out on both sides of it", () => {
  const cuts = cutMediaRanges(recording, [[9000, 16_000]]);
  expect(cuts).toEqual([
    [9000, 10_000],
    [10_000, 11_000],
  ]);
  expect([skipTargetAt(cuts, 9500), skipTargetAt(cuts, 10_999), sessionTimeAt(recording, 11_000)]).toEqual([
    10_000,
    null,
    16_000,
  ]);
});

test("the player goes to a moment of the meeting and stands there, or at the next that can be heard", () => {
  const stands = (sessionMs: number) => sessionTimeAt(recording, mediaTimeAt(recording, sessionMs));
  expect([0, 9000, 12_000, 15_000, 26_000, 40_000].map(stands)).toEqual([
    0, 9000, 15_000, 15_000, 26_000, 35_000,
  ]);
});
