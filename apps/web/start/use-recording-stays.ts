import { useEffect, useRef, useSyncExternalStore } from "react";
import { type AppUrl, appPathOf } from "../navigation/app-url";
import { navigateTo } from "../navigation/hash-router";
import { heaviestStake, subscribeAtStake } from "../navigation/leaving/at-stake";

/** The page on screen records, and nobody has agreed to lose that. */
export const isRecordingOnScreen = (): boolean => heaviestStake()?.reason === "recording";

/**
 * No other page takes the place of one that records. Whoever begins to record while the next page is still loading stays
 * where he is; whatever leads away from a recording without a question is followed only once its member agrees.
 */
export function useRecordingStays(shown: AppUrl | undefined, location: AppUrl): void {
  const isRecording = useSyncExternalStore(subscribeAtStake, isRecordingOnScreen);
  const wasRecording = useRef(false);
  useEffect(() => {
    const hasBegun = !wasRecording.current;
    wasRecording.current = isRecording;
    const { guard, reason } = heaviestStake() ?? {};
    if (reason !== "recording" || !shown || isSameAddress(shown, location)) return;
    navigateTo(appPathOf(shown), "replace");
    if (!hasBegun) guard?.request(() => navigateTo(appPathOf(location)));
  }, [isRecording, shown, location]);
}

const isSameAddress = (one: AppUrl, other: AppUrl) =>
  one.pathname === other.pathname && one.search === other.search;
