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

/** Who was signed in, and where. */
interface Recorder {
  userId: string;
  orgId: string;
}
let cutOff: { sessionId: string; recorder: Recorder } | null = null;

/** A recording lost its page without a question, as when somebody else signs in. */
export function noteCutOffRecording(sessionId: string, recorder: Recorder): void {
  cutOff = { sessionId, recorder };
}

/** What this member was recording in this organisation when that happened. */
export function takeCutOffRecording(recorder: Recorder | null): string | null {
  if (!cutOff || cutOff.recorder.userId !== recorder?.userId) return null;
  if (cutOff.recorder.orgId !== recorder.orgId) return null;
  const { sessionId } = cutOff;
  cutOff = null;
  return sessionId;
}
