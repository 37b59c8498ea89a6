import { readSessionText, readStoredText, storeSessionText, storeText } from "../lib/stored-text";

type Answer = "completed" | "skipped";

/** Whether a member has answered the invitation, on this computer */
const answerKey = (userId: string) => `drovemark:app-tour:${userId}`;
/** How it was kept by earlier versions of the tour */
const olderKeys = (userId: string) =>
  [1, 2].map((version) => ({ version, key: `drovemark:app-tour:v${version}:${userId}` }));
/** Where an interrupted tour goes on, while the window is open */
const ACTIVE_KEY = "drovemark:app-tour:active:v2";
const ACTIVE_VERSION = 2;

const parse = (text: string | null): Record<string, unknown> => {
  try {
    const value = JSON.parse(text ?? "");
    return value && typeof value === "object" ? value : {};
  } catch {
    return {};
  }
};
const isAnswer = (status: unknown): status is Answer => status === "completed" || status === "skipped";

export function storeAnswer(userId: string, status: Answer): void {
  storeText(answerKey(userId), JSON.stringify({ status }));
  storeSessionText(ACTIVE_KEY, null);
}

export function hasAnswered(userId: string): boolean {
  if (isAnswer(parse(readStoredText(answerKey(userId))).status)) return true;
  for (const { version, key } of olderKeys(userId)) {
    const older = parse(readStoredText(key));
    if (older.version !== version || !isAnswer(older.status)) continue;
    storeText(answerKey(userId), JSON.stringify({ status: older.status }));
    return true;
  }
  return false;
}

export const rememberStep = (userId: string, step: number): void =>
  storeSessionText(ACTIVE_KEY, JSON.stringify({ userId, step, version: ACTIVE_VERSION }));

/** The step at which this member's tour was interrupted */
export function interruptedStep(userId: string, count: number): number | null {
  const { userId: owner, step, version } = parse(readSessionText(ACTIVE_KEY));
  const isOwn = owner === userId && version === ACTIVE_VERSION;
  return isOwn && Number.isInteger(step) && Number(step) >= 0 && Number(step) < count ? Number(step) : null;
}
