import type { ApiClient } from "@rurove/api-client/create-client";
import {
  type AudioRecording,
  abortAudioRecording,
  createAudioRecording,
  finalizeAudioRecording,
} from "@rurove/api-client/resources/audio-recordings";
import { type KeptSound, keysOf } from "../../kept-here/kept-database";
import { readKept } from "../../kept-here/read-kept";
import { BYTES_PER_MS, BYTES_PER_SAMPLE } from "../pcm/pcm-frame";
import { readPart } from "../safekeeping/sound-journal";
import { digestPcm, storeAudioPart } from "./audio-part";
import { openAudioRecording } from "./open-audio-recording";

/** Stands for a part that nobody has any more: the service makes no recording of numbers with a hole. */
const MOMENT = new Uint8Array(BYTES_PER_SAMPLE);

/**
 * Makes one recording of what a lost page has left: the one that it had begun, or a new one with everything in it. The
 * service may have more than this computer, whose disk was slower, and what it has is whole.
 */
export async function sendKeptSound(
  client: ApiClient,
  sound: Pick<KeptSound, "sessionId" | "recordingId" | "idempotencyKey" | "isUndecided">,
): Promise<AudioRecording | null> {
  const { recordingId, sessionId, idempotencyKey } = sound;
  const recording = sound.isUndecided
    ? await openAudioRecording(client, sessionId, idempotencyKey)
    : await createAudioRecording(client, sessionId, { idempotency_key: idempotencyKey });
  if (!recording) return null;
  if (recording.state !== "uploading") return recording;
  const stored = new Map(recording.parts.map((part) => [part.sequence, part]));
  const kept = await readKept((database) => database.getAllKeys("slices", keysOf(sessionId, recordingId)));
  if (!kept) throw new Error("kept_sound_unreadable");
  const count = 1 + Math.max(-1, ...stored.keys(), ...new Set(kept.map(([, , sequence]) => sequence)));
  if (count === 0) {
    await abortAudioRecording(client, recording.id);
    return null;
  }

  let endMs = 0;
  for (let sequence = 0; sequence < count; sequence += 1) {
    const known = stored.get(sequence);
    if (known) {
      endMs = known.start_ms + known.stored_bytes / BYTES_PER_MS;
      continue;
    }
    const found = await readPart(sound, sequence);
    // Another version may be able to read it: it must not be taken for lost, and deleted.
    if (!found && kept.some(([, , keptIn]) => keptIn === sequence)) throw new Error("kept_sound_unreadable");
    const part = found ?? { startMs: Math.floor(endMs), epoch: 1, pcm: MOMENT };
    const sha256 = await digestPcm(part.pcm);
    await storeAudioPart(client, recording.id, { ...part, sequence }, part.pcm, sha256);
    endMs = part.startMs + part.pcm.length / BYTES_PER_MS;
  }
  const summary = { part_count: count, session_duration_ms: Math.floor(endMs) };
  return finalizeAudioRecording(client, recording.id, summary);
}
