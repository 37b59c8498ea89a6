import { isPausable, isResumable } from "../../recording-parts/controls/is-resumable";
import { isBusyWith, isHeld, type LiveState } from "./live-state";

// Whoever offers something asks here, and so does whoever does it.

/** Whoever presses again so soon hasn't seen that something else has come, and means the first press. */
export const UNSEEN_MS = 1500;

export const canStart = (state: LiveState): boolean =>
  state.phase === "setup" && !isBusyWith(state, "starting", "switching-source");

export const canStop = (state: LiveState): boolean => !isBusyWith(state, "stopping");

export const canPauseOrResume = ({ phase, lifecycle, busy }: LiveState): boolean =>
  phase === "recording" &&
  (isPausable(lifecycle) || isResumable(lifecycle)) &&
  !isBusyWith({ busy }, "toggling", "toggled");

/** One change at a time, and none while nothing is recorded: there would be nothing to hear whether it worked. */
export const canChangeSources = (state: LiveState): boolean =>
  !isHeld(state) && !isBusyWith(state, "starting", "switching-source", "toggling", "reconfiguring");

/** What is chosen while it starts would come too late for the start and too early for a change. */
export const canChangeLanguages = (state: LiveState): boolean =>
  !isBusyWith(state, "starting", "toggling", "reconfiguring");
