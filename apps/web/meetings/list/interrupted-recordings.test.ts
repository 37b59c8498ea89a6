import { afterEach, expect, it, vi } from "vitest";
import { exampleList, exampleRecording } from "../../meeting-actions/testing/example-meetings";
import { markInterrupted } from "./interrupted-recordings";

afterEach(() => void vi.useRealTimers());

it.each([
  ["was being recorded here when the application was killed", "mine", -2000, "interrupted"],
  ["has been taken up on another computer since", "mine", 2000, "recording"],
  ["somebody else records", "theirs", -2000, "recording"],
])("knows from the start how a meeting stands that %s", (_, lost, sinceStart, state) => {
  const seenAt = new Date(performance.timeOrigin + sinceStart).toISOString();
  vi.useFakeTimers({ now: performance.timeOrigin + 5000, toFake: ["Date"] });
  const row = exampleRecording("mine", { recorder_seen_at: seenAt });
  expect(markInterrupted(exampleList(row), lost).sessions[0]?.recording_state).toBe(state);
});
