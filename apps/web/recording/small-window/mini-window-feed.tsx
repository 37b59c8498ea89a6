import { type RefObject, useEffect, useState, useSyncExternalStore } from "react";
import { useDisplayTimeZone } from "../../lib/format";
import { useSelected } from "../../lib/store";
import { isPausable } from "../../recording-parts/controls/is-resumable";
import { useDesktopAuth } from "../../service/desktop-auth-provider";
import type { LivePage } from "../live-page";
import { isHeld } from "../recorder/live-state";
import { canPauseOrResume } from "../recorder/what-can-be-done";
import { miniPageState } from "./mini-page-state";
import { useMiniWindow } from "./use-mini-window";

interface MiniWindowFeedProps {
  page: LivePage;
  /** Opens it; answers false where there is none */
  opener: RefObject<() => Promise<boolean>>;
  onOpenChange: (isOpen: boolean) => void;
}

/** Feeds the small window that stays in front of other applications. Draws nothing here, so it may follow every word. */
export function MiniWindowFeed({ page, opener, onOpenChange }: MiniWindowFeedProps) {
  const { recorder, words } = page;
  const { hasExpired } = useDesktopAuth();
  const zone = useDisplayTimeZone();
  // Only an open window has to hear of everything.
  const [isOpen, setOpen] = useState(false);
  const sessionId = useSelected(recorder.state, (now) =>
    now.phase === "setup" ? null : now.sessionId || null,
  );
  useSelected(recorder.state, (now) => (isOpen ? now : null));
  const transcript = useSyncExternalStore(isOpen ? words.subscribe : ignore, words.read);
  const { open, show } = useMiniWindow(
    sessionId,
    miniPageState(recorder.state.getState(), recorder.limits, transcript, page, {
      isSignedOut: hasExpired,
      zone,
    }),
    {
      pause: () => toggle(false),
      resume: () => toggle(true),
      stop: () => recorder.stop(),
      extendSilence: recorder.extendSilence,
      extendPause: () => (isHeld(recorder.state.getState()) ? recorder.extendHold() : false),
      confirmPresence: () =>
        recorder.state.getState().isAskingPresence ? recorder.confirmPresence() : false,
    },
  );
  /** Whether the recording is then as it was asked for. */
  async function toggle(toRecording: boolean): Promise<boolean> {
    const now = recorder.state.getState;
    const isWanted = () => now().lifecycle === (toRecording ? "recording" : "paused");
    if (isWanted()) return true;
    // A press on an interrupted recording would resume it.
    const isPossible = toRecording || isPausable(now().lifecycle);
    if (!isPossible || !canPauseOrResume(now())) return false;
    await recorder.togglePause();
    return isWanted();
  }

  useEffect(() => {
    opener.current = show;
  }, [opener, show]);
  useEffect(() => {
    setOpen(open);
    onOpenChange(open);
  }, [open, onOpenChange]);
  return null;
}

const ignore = () => () => {};
