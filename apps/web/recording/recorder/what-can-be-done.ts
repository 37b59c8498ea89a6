import type { LifecycleState } from "../../recording-engine/live-recording";
import { isBusyWith, isHeld, type LiveState } from "./live-state";

// Whoever offers something asks here, and so does whoever does it.

/** In all others something is under way. */
const LASTING: readonly LifecycleState[] = ["recording", "paused", "interrupted"];

export const canStart = (state: LiveState): boolean =>
  state.phase === "setup" && !isBusyWith(state, "starting", "switching-source");

export const canStop = (state: LiveState): boolean => !isBusyWith(state, "stopping");

export const canPauseOrResume = (state: LiveState): boolean =>
  state.phase === "recording" && LASTING.includes(state.lifecycle) && !isBusyWith(state, "toggling");

/** One change at a time, and none while nothing is recorded: there would be nothing to hear whether it worked. */
export const canChangeSources = (state: LiveState): boolean =>
  !isHeld(state) && !isBusyWith(state, "starting", "switching-source", "toggling", "reconfiguring");

/** What is chosen while it starts would come too late for the start and too early for a change. */
export const canChangeLanguages = (state: LiveState): boolean =>
  !isBusyWith(state, "starting", "toggling", "reconfiguring");
