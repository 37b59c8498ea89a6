import { createStore } from "./store";
import { readSessionText, storeSessionText } from "./stored-text";

/** Holds the id of the meeting being recorded, so that a reload finds the way back to it. */
export const ACTIVE_RECORDING_KEY = "corvanel:active-recording";

const active = createStore({ sessionId: readSessionText(ACTIVE_RECORDING_KEY) });
export const subscribeActiveRecording = active.subscribe;
export const readActiveRecording = (): string | null => active.getState().sessionId;

function setActiveRecording(sessionId: string | null): void {
  storeSessionText(ACTIVE_RECORDING_KEY, sessionId);
  active.set({ sessionId });
}

export const markActiveRecording = (sessionId: string): void => setActiveRecording(sessionId);
export const clearActiveRecording = (): void => setActiveRecording(null);

/**
 * The meeting whose recording went with the window's last document: a reload or a crash cut it off. To be asked before
 * anything is recorded in this one.
 */
export function takeReloadedActiveRecording(): string | null {
  const sessionId = readActiveRecording();
  clearActiveRecording();
  return sessionId;
}

let cutOff: { sessionId: string; memberId: string | null } | null = null;

/** A recording lost its page without a question, as when somebody else signs in. */
export function noteCutOffRecording(sessionId: string, memberId: string | null): void {
  cutOff = { sessionId, memberId };
}

/** What this member was recording when that happened. */
export function takeCutOffRecording(memberId: string | null): string | null {
  const taken = cutOff;
  cutOff = null;
  return taken?.memberId === memberId ? taken.sessionId : null;
}
