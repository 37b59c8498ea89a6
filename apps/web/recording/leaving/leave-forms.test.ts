import { expect, test } from "vitest";
import type { RecordingController } from "../../recording-engine/live-recording";
import { CONFLICT, initialLiveState, type LiveState } from "../recorder/live-state";
import { deliveredPercent, leaveFormOf, leaveReasonOf } from "./leave-forms";

const processing = { echoCancellation: true, noiseSuppression: true, autoGainControl: true };
const setup = initialLiveState({ mode: "mic-only", micDeviceId: null, micProcessing: processing }, null);
const controller = { finalizeAudio: async () => {} } as RecordingController;
const kept = { isRestKept: true } as RecordingController;
const sending = (remaining: number, committed: boolean) =>
  ({
    state: "uploading",
    pendingBytes: 0,
    missingSamples: 0,
    delivery: { total: 3, remaining, committed },
  }) as const;

test.each<[string, Partial<LiveState>, ReturnType<typeof leaveFormOf>, string | null]>([
  ["before the start", {}, "recording", null],
  ["while it starts", { busy: ["starting"] }, "recording", "recording"],
  ["while it records", { phase: "recording", controller }, "recording", "recording"],
  [
    "a recording that another screen has taken",
    { phase: "recording", lifecycle: "interrupted", error: CONFLICT, controller: kept },
    "recording",
    null,
  ],
  ["while the transcript is saved", { phase: "saving", controller }, "transcript-saving", "busy"],
  ["without its transcript", { phase: "failed", controller }, "transcript-failed", "recording"],
  ["when the meeting could not be ended", { phase: "failed", finished: controller }, "recording", null],
  ["while its sound is sent", { phase: "saving-audio", audio: sending(1, false) }, "audio-sending", "busy"],
  ["when its sound has arrived", { phase: "saving-audio", audio: sending(0, true) }, "audio-sent", null],
  ["without its sound", { phase: "failed", saveFailure: { of: "audio" } }, "audio-failed", "busy"],
  [
    "without its transcript, when this computer has it",
    { phase: "failed", controller: kept },
    "transcript-failed-later",
    "recording",
  ],
  [
    "while its sound is sent from this computer's disk",
    { phase: "saving-audio", finished: kept, audio: sending(1, false) },
    "audio-sending-later",
    "busy",
  ],
  [
    "when there is no room for its sound on the disk",
    { phase: "saving-audio", finished: kept, fullSince: "12:34", audio: sending(1, false) },
    "audio-sending",
    "busy",
  ],
  ["at the end", { phase: "ended", finished: controller }, "audio-sent", null],
  ["at the end without sound", { phase: "ended" }, "saved", null],
])("leaving %s", (_, change, form, reason) => {
  const state = { ...setup, ...change };
  expect([leaveFormOf(state), leaveReasonOf(state)]).toEqual([form, reason]);
});

test("the progress of the sound", () => {
  expect(deliveredPercent(setup)).toBe(0);
  expect(deliveredPercent({ ...setup, audio: sending(1, false) })).toBe(66);
});
