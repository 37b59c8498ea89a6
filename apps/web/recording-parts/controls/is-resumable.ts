import type { LifecycleState } from "../../recording-engine/live-recording";

/** A press goes on with it. An interrupted recording has closed its microphone too: that opens it again. */
export const isResumable = (state: LifecycleState): boolean => state === "paused" || state === "interrupted";

/** Somebody listens, with or without a connection. */
export const isPausable = (state: LifecycleState): boolean =>
  state === "recording" || state === "reconnecting";
