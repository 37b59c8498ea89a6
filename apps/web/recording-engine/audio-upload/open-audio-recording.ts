import type { ApiClient } from "@rurove/api-client/create-client";
import {
  createAudioRecording,
  getAudioRecordingCapability,
} from "@rurove/api-client/resources/audio-recordings";
import type { KeptOwner } from "../../kept-here/kept-database";
import { createSoundJournal } from "../safekeeping/sound-journal";
import type { AudioPersistenceStatus } from "./audio-persistence-status";
import { type AudioRecordingUploader, createAudioRecordingUploader } from "./audio-recording-uploader";

/**
 * Null when the sound of this meeting is not to be saved. The same key finds the same recording again. What the member
 * has recorded outlives the page.
 */
export async function openAudioRecording(
  client: ApiClient,
  sessionId: string,
  idempotencyKey: string,
  onStatus: (status: AudioPersistenceStatus) => void,
  owner?: KeptOwner,
): Promise<AudioRecordingUploader | null> {
  const { can_record, reason, policy } = await getAudioRecordingCapability(client, sessionId);
  if (can_record !== true) {
    const isExpected = policy.auto_save && reason === "recording_unavailable";
    onStatus({
      state: "unavailable",
      reason: isExpected ? "recording_unavailable" : "disabled",
      pendingBytes: 0,
      missingSamples: 0,
    });
    return null;
  }
  const recording = await createAudioRecording(client, sessionId, { idempotency_key: idempotencyKey });
  const journal = owner
    ? createSoundJournal(owner, { recordingId: recording.id, idempotencyKey, sessionId })
    : null;
  return createAudioRecordingUploader(client, recording, onStatus, journal);
}
