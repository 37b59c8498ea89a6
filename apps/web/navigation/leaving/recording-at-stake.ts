import { useSyncExternalStore } from "react";
import { readActiveRecording } from "../../lib/active-recording";
import { reasonToStay, subscribeAtStake } from "./at-stake";

/** This page records, or has words that the service lacks, and nobody has agreed to leave it. */
export const isRecordingAtStake = (): boolean => readActiveRecording() !== null && reasonToStay() !== null;

export const useRecordingAtStake = (): boolean => useSyncExternalStore(subscribeAtStake, isRecordingAtStake);
