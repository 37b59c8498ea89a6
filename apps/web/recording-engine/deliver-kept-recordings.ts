import type { ApiClient } from "@rurove/api-client/create-client";
import { getRecordingState, postRecordingAction } from "@rurove/api-client/resources/recording";
import type { KeptOwner, KeptSentence, KeptSound } from "../kept-here/kept-database";
import { readRows } from "../kept-here/read-kept";
import { findUnkeptSince } from "../kept-here/unkept-since";
import { writeKept } from "../kept-here/write-kept";
import { refusalOf } from "../service/refusal";
import { sendKeptSound } from "./audio-upload/send-kept-sound";
import { saveSentences } from "./safekeeping/save-sentences";
import { endings, forgetSentences, isSentHere } from "./safekeeping/sentence-journal";
import { forgetSound, isRecordedHere } from "./safekeeping/sound-journal";
import { isRefusal } from "./session/failures";
import { endLeftMeeting, endStoppedMeeting, findLeftStops, forgetLeftStop } from "./session/left-stops";
import { farewellsHeard, sayLostFarewells } from "./session/recorder-lease";
import { stopTranscribing, transcribeKeptSound, untilSomebodyRecords } from "./transcribe-kept-sound";

const RETRY_MS = 60_000;
/** Whoever has left a recording may begin the next one first. */
const SOON_MS = 3000;
/** A suspension may be lifted, or a folder opened again: what was refused waits for that, and nobody deletes it. */
const REFUSED_RETRY_MS = 3_600_000;
const REFUSED = ["notAllowed", "notFound"];
const BATCH_SIZE = 500;

/** Sends what recordings could not send any more, until the service has all of it. Answers with the way to stop. */
export function deliverKeptRecordings(client: ApiClient, owner: KeptOwner): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isOver = false;
  let isDelivering = false;
  /** Until when each refused meeting is left alone. */
  const refused = new Map<string, number>();
  const isOurs = ({ userId, orgId }: KeptOwner) => userId === owner.userId && orgId === owner.orgId;

  /** Answers whether nobody needs it here any more. */
  async function deliver(sessionId: string, work: () => Promise<boolean>): Promise<boolean> {
    if (isOver || Date.now() < (refused.get(sessionId) ?? 0)) return false;
    try {
      return await work();
    } catch (error) {
      if (REFUSED.includes(refusalOf(error).kind)) refused.set(sessionId, Date.now() + REFUSED_RETRY_MS);
      return false;
    }
  }

  /** Answers whether nothing is left. */
  async function deliverAll(): Promise<boolean> {
    // From here on: all that follows may take long, and a recording may begin meanwhile.
    const disturbed = untilSomebodyRecords();
    // Before all that takes time: until then their member can record nothing else, here or elsewhere.
    sayLostFarewells(client, owner);
    await farewellsHeard();
    const sentences = (await readRows("sentences")) ?? [];
    const ours = sentences.filter((kept) => isOurs(kept) && !isSentHere(kept));
    /** The meetings that may still get words */
    const open = new Set<string>();
    for (const sessionId of new Set(ours.map((kept) => kept.sessionId))) {
      const kept = ours.filter((sentence) => sentence.sessionId === sessionId);
      if (!(await deliver(sessionId, () => deliverSentences(client, sessionId, kept)))) open.add(sessionId);
    }
    const sounds = (await readRows("sound")) ?? [];
    const waiting = sounds.filter((kept) => isOurs(kept) && !isRecordedHere(kept));
    // Whoever reads the meeting later is still told: it is gone with the sound.
    for (const { sessionId } of waiting) await findUnkeptSince(client, sessionId);
    // The words of all come first: they can be had for an hour, and a long recording may take as long to be sent.
    const heard: { sound: KeptSound; isNeeded: boolean }[] = [];
    for (const sound of waiting) {
      const isWhole = await deliver(sound.sessionId, async () => {
        await leaveToOthers(client, sound);
        // Whoever has gone on with the meeting after a stop hasn't stopped it for good.
        const isStopped = waiting.every((kept) => kept.sessionId !== sound.sessionId || kept.isStopped);
        const isNeeded = await findWords(client, sound, isStopped, disturbed);
        heard.push({ sound, isNeeded });
        return !isNeeded;
      });
      if (!isWhole) open.add(sound.sessionId);
    }
    let isDone = open.size === 0;
    for (const stop of await findLeftStops(client))
      if (!open.has(stop.sessionId) && !isSentHere(stop))
        isDone = (await deliver(stop.sessionId, () => endLeftMeeting(client, stop))) && isDone;
    for (const { sound, isNeeded } of heard)
      isDone = (await deliver(sound.sessionId, () => deliverSound(client, sound, isNeeded))) && isDone;
    return isDone;
  }

  async function attempt(): Promise<void> {
    if (isDelivering) return attemptLater();
    isDelivering = true;
    const isDone = await deliverAll();
    isDelivering = false;
    if (!isDone) attemptLater();
  }

  function attemptLater(waitMs = RETRY_MS): void {
    clearTimeout(timer);
    if (!isOver) timer = setTimeout(attempt, waitMs);
  }

  const attemptNow = () => void attempt();
  const attemptSoon = () => attemptLater(SOON_MS);
  endings.addEventListener("left", attemptSoon);
  window.addEventListener("online", attemptNow);
  attemptNow();
  return () => {
    isOver = true;
    void stopTranscribing();
    endings.removeEventListener("left", attemptSoon);
    window.removeEventListener("online", attemptNow);
    clearTimeout(timer);
  };
}

async function deliverSentences(
  client: ApiClient,
  sessionId: string,
  kept: readonly KeptSentence[],
): Promise<boolean> {
  for (let from = 0; from < kept.length; from += BATCH_SIZE) {
    const batch = kept.slice(from, from + BATCH_SIZE);
    const segments = batch.map(({ segment }) => segment);
    await saveSentences(client, sessionId, segments, batch[0]?.recorderId);
    await forgetSentences(sessionId, segments);
  }
  return true;
}

/**
 * Another device may have gone on with the meeting after it was stopped here. To get its words it is claimed here, too, as
 * soon as that device is interrupted, and from then on nobody can tell whose it is to end.
 */
async function leaveToOthers(client: ApiClient, sound: KeptSound): Promise<void> {
  if (!sound.isStopped) return;
  const { sessionId, idempotencyKey } = sound;
  try {
    // It changes nothing, and only who has recorded last may say it.
    await postRecordingAction(client, sessionId, { recorder_id: idempotencyKey, action: "heartbeat" });
  } catch (error) {
    if (refusalOf(error).kind !== "conflict") throw error;
    delete sound.isStopped;
    await writeKept((stores) => [stores.objectStore("sound").put(sound)]);
    forgetLeftStop(client, sound);
  }
}

/**
 * As long as the meeting hasn't ended, the last words of the killed page can still be had from its sound, by the next
 * try if not by this one. Only afterwards they are missing, and the meeting is to know that. Answers whether the sound
 * has to stay here for somebody who goes on with the meeting.
 */
async function findWords(
  client: ApiClient,
  sound: KeptSound,
  isStopped: boolean,
  disturbed: AbortSignal,
): Promise<boolean> {
  const { sessionId, idempotencyKey, isOnlyForWords } = sound;
  const { state, transcript_incomplete } = await getRecordingState(client, sessionId);
  const isOver = state === "stopped";
  let hasWords = sound.hasWords === true;
  if (!hasWords && !isSentHere(sound)) {
    disturbed.throwIfAborted();
    // If another page records the meeting, the service refuses it.
    const found = await transcribeKeptSound(client, sound, !isOver).catch(() => null);
    if (found === null) return true;
    hasWords = found;
    // The service never forgets it.
    if (isOver && !hasWords && !transcript_incomplete) {
      const request = { recorder_id: idempotencyKey, action: "stop", incomplete: true } as const;
      await postRecordingAction(client, sessionId, request).catch((error) => {
        // Whoever has recorded it since has told that there was somebody before.
        if (!isRefusal(error)) throw error;
      });
    }
  }
  if (!isOver && hasWords && isStopped) {
    await endStoppedMeeting(client, { sessionId, recorderId: idempotencyKey });
    return false;
  }
  return !isOver && !(isOnlyForWords && hasWords);
}

async function deliverSound(client: ApiClient, sound: KeptSound, isNeeded: boolean): Promise<boolean> {
  if (!sound.isOnlyForWords) await sendKeptSound(client, sound);
  return !isNeeded && forgetSound(sound);
}
