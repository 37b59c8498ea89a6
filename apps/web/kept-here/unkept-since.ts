import type { AskingClient } from "@rurove/api-client/create-client";
import { getMinutesReview } from "@rurove/api-client/resources/minutes";
import { getDesktopBridge } from "../desktop/bridge";
import { readChoice, storeChoice, storedChoice } from "../lib/stored-choice";
import { keysOf } from "./kept-database";
import { readRow, readRows } from "./read-kept";

/** In place of a part's number: as long as it lies there, this computer has all that was said. */
export const PLEDGE = -1;

/** Outlives the sound, which goes once the service has it. */
export const toldUnkept = storedChoice("rurove.unkept-since.", (stored): number | null => {
  const ms = Number.parseInt(stored ?? "", 10);
  return Number.isNaN(ms) ? null : ms;
});

/** A full disk doesn't even take the pledge back. */
const isMarkedUnkept = async (recordingId: string): Promise<boolean> => {
  const answer = await getDesktopBridge()?.isMarkedUnkept(recordingId);
  return answer?.ok === true && answer.value;
};

/**
 * From when on what a killed page had heard of a meeting is nowhere: it had no connection, and the disk took nothing.
 * Null: nobody knows of anything like that.
 */
export async function findUnkeptSince(client: AskingClient, sessionId: string): Promise<number | null> {
  const told = readChoice(toldUnkept, sessionId);
  if (told !== null) return told;
  for (const { recordingId, writtenUntilMs } of (await readRows("sound", keysOf(sessionId))) ?? []) {
    if (writtenUntilMs === undefined) continue;
    const isPledged = await readRow("slices", keysOf(sessionId, recordingId, PLEDGE));
    if (isPledged && !(await isMarkedUnkept(recordingId))) continue;
    // The service may have heard more before the connection was lost.
    const review = await getMinutesReview(client, sessionId).catch(() => null);
    if (!review) return writtenUntilMs;
    const sinceMs = Math.max(writtenUntilMs, ...review.transcript.map(({ t_end_ms }) => t_end_ms ?? 0));
    storeChoice(toldUnkept, sinceMs, sessionId);
    void getDesktopBridge()?.markUnkept({ recordingId, isUnkept: false });
    return sinceMs;
  }
  return null;
}
