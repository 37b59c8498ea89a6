import type { ApiClient } from "@rurove/api-client/create-client";
import { createAudioRecording, finalizeAudioRecording } from "@rurove/api-client/resources/audio-recordings";
import { getRecordingState, postRecordingAction } from "@rurove/api-client/resources/recording";
import { type KeptOwner, type KeptSentence, type KeptSound, keysOf } from "../kept-here/kept-database";
import { readKept } from "../kept-here/write-kept";
import { digestPcm, storeAudioPart } from "./audio-upload/audio-part";
import { joinPcm } from "./pcm/pcm-frame";
import { saveSentences } from "./safekeeping/save-sentences";
import { endings, forgetSentences, isSentHere } from "./safekeeping/sentence-journal";
import { forgetSound, isRecordedHere, soundEndMs } from "./safekeeping/sound-journal";

const RETRY_MS = 60_000;
const BATCH_SIZE = 500;

/** Sends what recordings could not send any more, until the service has all of it. Answers with the way to stop. */
export function deliverKeptRecordings(client: ApiClient, owner: KeptOwner): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isOver = false;
  const attempt = async () => {
    const isDone = await deliverAll(client, owner, () => isOver).catch(() => true);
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

async function deliverAll(client: ApiClient, owner: KeptOwner, isOver: () => boolean): Promise<boolean> {
  let isDone = true;
  /** `work` answers whether nobody needs it here any more. */
  const deliver = async (work: () => Promise<boolean>, forget: () => Promise<unknown>) => {
    if (isOver()) return;
    // Whatever it was refused with may pass, also that the meeting can't be seen.
    if (await work().catch(() => false)) await forget();
    else isDone = false;
  };
  const isOurs = ({ userId, orgId }: KeptOwner) => userId === owner.userId && orgId === owner.orgId;

  const sentences = (await readKept((database) => database.getAll("sentences"))) ?? [];
  const ours = sentences.filter((kept) => isOurs(kept) && !isSentHere(kept));
  for (const sessionId of new Set(ours.map((kept) => kept.sessionId))) {
    const kept = ours.filter((sentence) => sentence.sessionId === sessionId);
    const segments = kept.map(({ segment }) => segment);
    await deliver(
      () => sendSentences(client, sessionId, kept).then(() => true),
      () => forgetSentences(sessionId, segments),
    );
  }
  const sounds = (await readKept((database) => database.getAll("sound"))) ?? [];
  for (const sound of sounds.filter((kept) => isOurs(kept) && !isRecordedHere(kept)))
    await deliver(
      () => deliverSound(client, sound),
      () => forgetSound(sound),
    );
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
async function deliverSound(client: ApiClient, sound: KeptSound): Promise<boolean> {
  await sendSound(client, sound);
  const { state, lease_active, transcript_incomplete } = await getRecordingState(client, sound.sessionId);
  if (state === "stopped") return true;
  if (!lease_active && !transcript_incomplete) {
    const request = { recorder_id: sound.idempotencyKey, action: "interrupt", incomplete: true } as const;
    await postRecordingAction(client, sound.sessionId, request);
  }
  return false;
}

/** Makes one recording of the sound: the one that the lost page had begun, or a new one with everything in it. */
async function sendSound(client: ApiClient, sound: KeptSound): Promise<void> {
  const { recordingId, sessionId, idempotencyKey } = sound;
  const keys = await readKept((database) => database.getAllKeys("slices", keysOf(sessionId, recordingId)));
  if (!keys?.length) return;
  const recording = await createAudioRecording(client, sessionId, { idempotency_key: idempotencyKey });
  if (recording.state !== "uploading") return;

  let count = recording.id === recordingId ? sound.confirmed : 0;
  for (const sequence of new Set(keys.map(([, , sequence]) => sequence).filter((kept) => kept >= count))) {
    const slices = await readKept((database) =>
      database.getAll("slices", keysOf(sessionId, recordingId, sequence)),
    );
    if (!slices?.[0]) throw new Error("kept_sound_unreadable");
    const { startMs, epoch } = slices[0];
    const payload = joinPcm(slices.map(({ pcm }) => pcm));
    const sha256 = await digestPcm(payload);
    await storeAudioPart(client, recording.id, { sequence: count, startMs, epoch, payload, sha256 });
    count += 1;
  }
  await finalizeAudioRecording(client, recording.id, {
    part_count: count,
    session_duration_ms: await soundEndMs(sound),
  });
}
