import { isBoolean, isUuid, recordOf } from "./record";

/** Where a recording stands. */
export const RECORDER_STATES = [
  "connecting",
  "recording",
  "pausing",
  "paused",
  "reconnecting",
  "interrupted",
  "stopped",
] as const;
export type RecorderState = (typeof RECORDER_STATES)[number];

/** Why a recording has stopped. */
export const STOP_REASONS = ["user", "silence", "pause_timeout", "quota_grace", "abandoned"] as const;
export type StopReason = (typeof STOP_REASONS)[number];

/** Whether some of what a page has heard is neither on the disk nor at the service. */
export const isUnkeptMark = recordOf({ recordingId: isUuid, isUnkept: isBoolean });
