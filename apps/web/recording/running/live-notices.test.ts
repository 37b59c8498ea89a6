import { expect, test } from "vitest";
import { LIVE_LIMITS } from "../recorder/limits";
import { initialLiveState, type LiveState } from "../recorder/live-state";
import { liveNotices } from "./live-notices";

const MINUTE_MS = 60_000;
const micProcessing = { echoCancellation: true, noiseSuppression: true, autoGainControl: true };
const hearing = (display: boolean, mic: boolean) => {
  const sources = { display, mic };
  return { connectionStatus: sources, heardSources: sources };
};
const recording: LiveState = {
  ...initialLiveState({ mode: "pc-and-mic", micDeviceId: null, micProcessing }, null),
  phase: "recording",
  lifecycle: "recording",
  ...hearing(true, true),
};
const outage = {
  lifecycle: "reconnecting",
  heldAudio: "holding",
  outageSince: "2026-09-22T04:52:00.000Z",
} as const;
const unsaved = { state: "error", pending: 4, lastSavedAt: null } as const;

test.each<[string, Partial<LiveState>, boolean, object[]]>([
  ["all is well", {}, false, []],
  [
    "a warm pause",
    { lifecycle: "paused", pauseWindowUntil: 59_100 },
    false,
    [{ kind: "paused", secondsLeft: 60, canResume: true }],
  ],
  [
    "a pause without a connection, from which everything else follows",
    { lifecycle: "paused", transcript: unsaved },
    false,
    [{ kind: "paused", secondsLeft: null }],
  ],
  [
    "a long pause, in which silence doesn't count",
    { lifecycle: "paused", pauseWindowUntil: -5, heldMs: 46 * MINUTE_MS, silentMs: 14 * MINUTE_MS },
    false,
    [
      { kind: "paused", secondsLeft: 0 },
      { kind: "hold", minutes: 46, minutesLeft: 14 },
    ],
  ],
  [
    "silence, which asks in place of the presence question",
    { silentMs: 13 * MINUTE_MS, isAskingPresence: true },
    false,
    [{ kind: "silence", minutesLeft: 2 }],
  ],
  [
    "the microphone alone in an online meeting, while the rest is tried again",
    { ...hearing(false, true), busy: ["switching-source"] },
    false,
    [{ kind: "no-system-audio", isConnecting: true }],
  ],
  [
    "the others alone, because there is no microphone",
    { ...hearing(true, false), micFallback: "mic_not_found" },
    false,
    [{ kind: "no-microphone", code: "mic_not_found", isConnecting: false }],
  ],
  [
    "lines that can't be saved",
    { transcript: unsaved, error: "transcript_save_failed", lifecycle: "interrupted" },
    false,
    [{ kind: "transcript", pending: 4, canResume: true }],
  ],
  ["the same, but the network has just gone", { transcript: unsaved }, true, []],
  [
    "sound that is sent late",
    { audio: { state: "error", isLate: true, pendingBytes: 9, missingSamples: 0 } },
    false,
    [{ kind: "sound-late" }],
  ],
  [
    "lost sound, which matters more",
    {
      audio: { state: "recording", isLate: true, pendingBytes: 9, missingSamples: 9 },
      soundMissingSince: outage.outageSince,
    },
    false,
    [{ kind: "sound-missing", since: outage.outageSince }],
  ],
  [
    "a new connection, whatever failed with the old one",
    {
      lifecycle: "reconnecting",
      error: "recognition_reconnecting",
      transcript: unsaved,
      heldAudio: "holding",
    },
    false,
    [{ kind: "reconnecting", isHolding: true }],
  ],
  [
    "a lost connection that isn't back after five minutes: it records as ever",
    { ...outage, outageMs: 5 * MINUTE_MS, transcript: unsaved },
    false,
    [{ kind: "outage", since: outage.outageSince, wordsEndAt: null, isTooLate: false }],
  ],
  [
    "the same, when words are about to be too late, and nobody is asked to go on",
    { ...outage, outageMs: 50 * MINUTE_MS },
    false,
    [{ kind: "outage", wordsEndAt: "2026-09-22T05:52:00.000Z", isTooLate: false }],
  ],
  [
    "the same, when they are",
    { ...outage, outageMs: 61 * MINUTE_MS },
    false,
    [{ kind: "outage", isTooLate: true }],
  ],
  [
    "no room for what is said",
    { ...outage, heldAudio: "full", fullSince: "2026-09-22T05:05:00.000Z", outageMs: 13 * MINUTE_MS },
    false,
    [{ kind: "full", since: "2026-09-22T05:05:00.000Z" }],
  ],
  [
    "a disk that takes nothing, while there is a little room in memory",
    { ...outage, isUnkept: true },
    false,
    [{ kind: "unkept" }],
  ],
  [
    "words that are still to come",
    { heldAudio: "catching-up", waitingMs: 8.2 * MINUTE_MS },
    false,
    [{ kind: "catching-up", minutesLeft: 9 }],
  ],
  [
    "another screen that has taken the recording",
    { lifecycle: "interrupted", transcript: unsaved, error: "recording_control_conflict" },
    false,
    [
      { kind: "transcript", pending: 4, isRefused: true },
      { kind: "error", code: "recording_control_conflict" },
    ],
  ],
  ["a recording that is taken up again", { lifecycle: "connecting", error: "mic_ended" }, false, []],
  [
    "an interruption",
    { lifecycle: "interrupted", error: "mic_ended" },
    false,
    [{ kind: "error", code: "mic_ended", canResume: true }],
  ],
])("%s", (_, change, isOffline, notices) => {
  const shown = liveNotices({ ...recording, ...change }, LIVE_LIMITS, isOffline, 0);
  expect(shown).toHaveLength(notices.length);
  expect(shown).toMatchObject(notices);
});
