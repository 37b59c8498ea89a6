import { useSyncExternalStore } from "react";
import { ACTIVE_RECORDING_CHANGE_EVENT, readActiveRecording } from "../lib/active-recording";
import { NAVIGATION_REASON_CHANGE_EVENT, pendingNavigationBlock } from "./navigation-check";

/** This page records, or has words that the service lacks, and nobody has agreed to leave it. */
export const isRecordingAtStake = (): boolean =>
  readActiveRecording() !== null && pendingNavigationBlock() !== null;

export const useRecordingAtStake = (): boolean => useSyncExternalStore(subscribe, isRecordingAtStake);

function subscribe(listener: () => void): () => void {
  const events = [NAVIGATION_REASON_CHANGE_EVENT, ACTIVE_RECORDING_CHANGE_EVENT];
  for (const event of events) window.addEventListener(event, listener);
  return () => {
    for (const event of events) window.removeEventListener(event, listener);
  };
}
