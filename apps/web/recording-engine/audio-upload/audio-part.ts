import type { ApiClient } from "@rurove/api-client/create-client";
import { putAudioPart } from "@rurove/api-client/resources/audio-recordings";
import type { PcmBytes } from "../pcm/pcm-frame";
import type { PartPlace } from "../safekeeping/sound-journal";

export interface AudioPart extends PartPlace {
  bytes: number;
  /** Null while only the disk has it. */
  payload: PcmBytes | null;
  /** Of the payload, once it was needed. */
  sha256?: string;
}

/** Resolves when the service has confirmed every byte. */
export async function storeAudioPart(
  client: ApiClient,
  recordingId: string,
  { sequence, startMs, epoch }: PartPlace,
  payload: PcmBytes,
  sha256: string,
): Promise<void> {
  const part = { bytes: payload, sha256, startMs, epoch };
  const receipt = await putAudioPart(client, recordingId, sequence, part);
  const isWhole = receipt.stored_bytes === payload.length && receipt.sha256 === sha256;
  if (receipt.sequence !== sequence || !isWhole) throw new Error("audio_receipt_mismatch");
}

export async function digestPcm(pcm: PcmBytes): Promise<string> {
  const digest = new Uint8Array(await crypto.subtle.digest("SHA-256", pcm));
  return Array.from(digest, (byte) => byte.toString(16).padStart(2, "0")).join("");
}
