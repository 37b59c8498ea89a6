import { type ApiClient, ApiClientError } from "@rurove/api-client/create-client";
import { createAudioRecording, finalizeAudioRecording } from "@rurove/api-client/resources/audio-recordings";
import { getRecordingState, postRecordingAction } from "@rurove/api-client/resources/recording";
import { digestPcm, storeAudioPart } from "./audio-upload/audio-part";
import { joinPcm } from "./pcm/pcm-frame";
import {
  type KeptDatabase,
  type KeptSentence,
  type KeptSlice,
  type KeptSound,
  keysOf,
  openKeptDatabase,
} from "./safekeeping/kept-database";
import { saveSentences } from "./safekeeping/save-sentences";
import { endings, forgetSentences, isSentHere } from "./safekeeping/sentence-journal";
import { forgetSound, isRecordedHere, soundEndMs } from "./safekeeping/sound-journal";

const RETRY_MS = 60_000;
const BATCH_SIZE = 500;
const GONE_STATUSES = [403, 404];
/** Whoever doesn't come back for so long leaves nobody's voice on this computer. */
const KEPT_MS = 14 * 24 * 60 * 60 * 1000;

/** Sends what recordings could not send any more, until the service has all of it. Answers with the way to stop. */
export function deliverKeptRecordings(client: ApiClient, memberId: string): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isOver = false;
  const attempt = async () => {
    const isDone = await deliverAll(client, memberId, () => isOver).catch(() => true);
    if (!isDone && !isOver) attemptLater();
  };
  const attemptLater = () => {
    clearTimeout(timer);
    timer = setTimeout(attempt, RETRY_MS);
  };
  endings.addEventListener("left", attemptLater);
  void attempt();
  return () => {
    isOver = true;
    endings.removeEventListener("left", attemptLater);
    clearTimeout(timer);
  };
}

async function deliverAll(client: ApiClient, memberId: string, isOver: () => boolean): Promise<boolean> {
  const database = await openKeptDatabase();
  let isDone = true;
  /** `work` answers whether nobody needs it here any more. */
  const deliver = async (work: () => Promise<boolean>, forget: () => Promise<unknown>) => {
    if (isOver()) return;
    // The meeting is gone. Anything else passes, also that somebody goes on recording it.
    const isGone = (error: unknown) =>
      error instanceof ApiClientError && GONE_STATUSES.includes(error.status);
    if (await work().catch(isGone)) await forget();
    else isDone = false;
  };

  const sentences = (await database.getAll("sentences")).filter(
    (kept) => kept.memberId === memberId && !isSentHere(kept),
  );
  for (const sessionId of new Set(sentences.map((kept) => kept.sessionId))) {
    const kept = sentences.filter((sentence) => sentence.sessionId === sessionId);
    const segments = kept.map(({ segment }) => segment);
    await deliver(
      () => sendSentences(client, sessionId, kept).then(() => true),
      () => forgetSentences(database, sessionId, segments),
    );
  }
  for (const sound of await database.getAll("sound")) {
    const forget = () => forgetSound(database, sound.recordingId);
    if (isRecordedHere(sound)) continue;
    if (Date.now() - sound.keptAt > KEPT_MS) await forget();
    else if (sound.memberId === memberId) await deliver(() => deliverSound(client, database, sound), forget);
  }
  database.close();
  return isDone;
}

async function sendSentences(client: ApiClient, sessionId: string, kept: readonly KeptSentence[]) {
  for (let from = 0; from < kept.length; from += BATCH_SIZE) {
    const batch = kept.slice(from, from + BATCH_SIZE);
    const segments = batch.map(({ segment }) => segment);
    await saveSentences(client, sessionId, segments, batch[0]?.recorderId);
  }
}

/**
 * As long as the member may go on with the meeting, the last words of the killed page can still be had from its sound,
 * which stays here for that. The service is to know that it lacks them.
 */
async function deliverSound(client: ApiClient, database: KeptDatabase, sound: KeptSound): Promise<boolean> {
  await sendSound(client, database, sound);
  const { state, lease_active, transcript_incomplete } = await getRecordingState(client, sound.sessionId);
  if (state === "stopped") return true;
  if (!lease_active && !transcript_incomplete) {
    const request = { recorder_id: sound.idempotencyKey, action: "interrupt", incomplete: true } as const;
    await postRecordingAction(client, sound.sessionId, request);
  }
  return false;
}

/** Makes one recording of the sound: the one that the lost page had begun, or a new one with everything in it. */
async function sendSound(client: ApiClient, database: KeptDatabase, sound: KeptSound): Promise<void> {
  const { recordingId, sessionId, idempotencyKey } = sound;
  const keys = await database.getAllKeys("slices", keysOf(recordingId));
  if (keys.length === 0) return;
  const recording = await createAudioRecording(client, sessionId, { idempotency_key: idempotencyKey });
  if (recording.state !== "uploading") return;

  let count = recording.id === recordingId ? sound.confirmed : 0;
  for (const sequence of new Set(keys.map(([, sequence]) => sequence).filter((kept) => kept >= count))) {
    const slices = await database.getAll("slices", keysOf(recordingId, sequence));
    const { startMs, epoch } = slices[0] as KeptSlice;
    const payload = joinPcm(slices.map(({ pcm }) => pcm));
    const sha256 = await digestPcm(payload);
    await storeAudioPart(client, recording.id, { sequence: count, startMs, epoch, payload, sha256 });
    count += 1;
  }
  await finalizeAudioRecording(client, recording.id, {
    part_count: count,
    session_duration_ms: await soundEndMs(database, recordingId),
  });
}
