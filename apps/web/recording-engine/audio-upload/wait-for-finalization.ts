import type { ApiClient } from "@rurove/api-client/create-client";
import { type AudioRecording, listAudioRecordings } from "@rurove/api-client/resources/audio-recordings";
import { pauseBefore } from "../../awaited/ask-until";
import { sleep } from "../../service/try-again";
import { isRetryable } from "./is-retryable";

export const NOT_FINALIZED = "audio_not_finalized";
const POLL_MS = 3_000;
/** The service needs its time for a meeting of many hours. */
const FINALIZATION_MS = 7_500_000;

export async function findRecording(
  client: ApiClient,
  { id, session_id }: Pick<AudioRecording, "id" | "session_id">,
): Promise<AudioRecording> {
  const recording = (await listAudioRecordings(client, session_id)).find((other) => other.id === id);
  if (!recording) throw new Error(NOT_FINALIZED);
  return recording;
}

/** Until the service has made one recording of the parts. `assertWanted` throws when nobody waits for it any more. */
export async function waitForFinalization(
  client: ApiClient,
  accepted: AudioRecording,
  assertWanted: () => void,
): Promise<AudioRecording> {
  const deadline = performance.now() + FINALIZATION_MS;
  let recording = accepted;
  for (let questions = 0; ; questions++) {
    assertWanted();
    if (recording.state === "ready") return recording;
    if (recording.state !== "finalizing") throw new Error(NOT_FINALIZED);
    if (performance.now() > deadline) throw new Error("audio_finalization_unconfirmed");
    await sleep(pauseBefore(questions, POLL_MS));
    assertWanted();
    try {
      recording = await findRecording(client, accepted);
    } catch (error) {
      if (!isRetryable(error)) throw error;
    }
  }
}
