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
