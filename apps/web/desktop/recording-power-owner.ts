import type { DesktopPowerEvent } from "@rurove/desktop-contract/lifecycle";

type PowerReceiver = (event: DesktopPowerEvent) => unknown;

let owner: PowerReceiver | null = null;

/** The one recording that must react when the computer sleeps or wakes. Answers with the way to step back. */
export function registerRecordingPowerOwner(receiver: PowerReceiver): () => void {
  if (owner) throw new Error("Recording power owner already registered");
  owner = receiver;
  return () => {
    if (owner === receiver) owner = null;
  };
}

export const notifyRecordingPower = (event: DesktopPowerEvent): unknown => owner?.(event);
