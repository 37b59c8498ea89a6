import type { ApiClient } from "@rurove/api-client/create-client";
import {
  type BegunAudioRecording,
  createAudioRecording,
  getAudioRecordingCapability,
} from "@rurove/api-client/resources/audio-recordings";
import type { AudioPersistenceStatus } from "./audio-persistence-status";

/** Null when the sound of this meeting is not to be saved. The same key finds the same recording again. */
export async function openAudioRecording(
  client: ApiClient,
  sessionId: string,
  idempotencyKey: string,
  onStatus: (status: AudioPersistenceStatus) => void = () => {},
): Promise<BegunAudioRecording | null> {
  const { can_record, reason, policy } = await getAudioRecordingCapability(client, sessionId);
  if (can_record === true)
    return createAudioRecording(client, sessionId, { idempotency_key: idempotencyKey });
  const isExpected = policy.auto_save && reason === "recording_unavailable";
  onStatus({
    state: "unavailable",
    reason: isExpected ? "recording_unavailable" : "disabled",
    pendingBytes: 0,
    missingSamples: 0,
  });
  return null;
}
