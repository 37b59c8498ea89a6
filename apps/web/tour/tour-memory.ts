import { readChoice, storeChoice, storedChoice, storedMembers } from "../lib/stored-choice";
import type { StoredKey } from "../lib/stored-key";
import { readSessionText, storeSessionText } from "../lib/stored-text";

const ANSWERS = ["completed", "skipped"] as const;
type Answer = (typeof ANSWERS)[number];

const storedAnswer = <Key extends StoredKey>(key: Key, itsVersion?: number) =>
  storedChoice(
    key,
    (stored): Answer | null => {
      const { status, version } = storedMembers(stored);
      if (itsVersion && version !== itsVersion) return null;
      return ANSWERS.find((answer) => answer === status) ?? null;
    },
    (status) => JSON.stringify({ status }),
  );
/** What a member has answered to the invitation, on this computer */
export const tourAnswer = storedAnswer("drovemark:app-tour:");
/** As it was kept by earlier versions of the tour */
export const firstTourAnswer = storedAnswer("drovemark:app-tour:v1:", 1);
export const secondTourAnswer = storedAnswer("drovemark:app-tour:v2:", 2);

/** Where an interrupted tour goes on, while the window is open */
const ACTIVE_KEY = "drovemark:app-tour:active:v2";
const ACTIVE_VERSION = 2;

export function storeAnswer(userId: string, status: Answer): void {
  storeChoice(tourAnswer, status, userId);
  storeSessionText(ACTIVE_KEY, null);
}

export function hasAnswered(userId: string): boolean {
  if (readChoice(tourAnswer, userId)) return true;
  const older = readChoice(firstTourAnswer, userId) ?? readChoice(secondTourAnswer, userId);
  if (older) storeChoice(tourAnswer, older, userId);
  return older !== null;
}

export const rememberStep = (userId: string, step: number): void =>
  storeSessionText(ACTIVE_KEY, JSON.stringify({ userId, step, version: ACTIVE_VERSION }));

/** The step at which this member's tour was interrupted */
export function interruptedStep(userId: string, count: number): number | null {
  const { userId: owner, step, version } = storedMembers(readSessionText(ACTIVE_KEY));
  const isOwn = owner === userId && version === ACTIVE_VERSION;
  return isOwn && Number.isInteger(step) && Number(step) >= 0 && Number(step) < count ? Number(step) : null;
}
