import type { ApiClient } from "@rurove/api-client/create-client";
import type { SoundJournal } from "../safekeeping/sound-journal";
import { type AudioPart, digestPcm, storeAudioPart } from "./audio-part";
import type { PartBuffer } from "./part-buffer";
import { patiently, RETRY_MS } from "./patiently";

interface PartSenderOptions {
  client: ApiClient;
  recordingId: string;
  buffer: PartBuffer;
  journal: SoundJournal | null;
  /** Throws when nothing more may be sent. */
  assertWanted: () => void;
  onSent: () => void;
  /** Answers whether it is to be tried again without anybody asking. */
  onFailed: (error: unknown) => boolean;
}

/** Sends the parts that wait, oldest first. */
export function createPartSender(options: PartSenderOptions) {
  const { client, recordingId, buffer, journal, assertWanted, onSent, onFailed } = options;
  let sending: Promise<void> | null = null;
  let retryTimer: ReturnType<typeof setTimeout> | null = null;

  async function send(part: AudioPart): Promise<void> {
    part.sha256 ??= await digestPcm(part.payload);
    await journal?.settle();
    assertWanted();
    await storeAudioPart(client, recordingId, { ...part, sha256: part.sha256 });
    assertWanted();
    buffer.confirm(part);
    journal?.note({ confirmed: part.sequence + 1 });
    onSent();
  }

  async function sendAll(): Promise<void> {
    try {
      for (let part = buffer.next(); part; part = buffer.next()) await send(part);
    } catch (error) {
      if (onFailed(error)) retryTimer ??= setTimeout(retry, RETRY_MS);
      throw error;
    } finally {
      sending = null;
    }
  }

  function retry(): void {
    retryTimer = null;
    start();
  }

  async function drain(): Promise<void> {
    assertWanted();
    if (retryTimer !== null || !buffer.next()) return;
    sending ??= sendAll();
    await sending;
  }

  function start(): void {
    // Its failure has been told, and it comes again.
    drain().catch(() => {});
  }

  function stopRetrying(): void {
    if (retryTimer !== null) clearTimeout(retryTimer);
    retryTimer = null;
  }

  return {
    /** Sends what waits, unless that goes on already. */
    start,
    stopRetrying,
    /** Resolves when nothing waits any more. */
    async sendRest(): Promise<void> {
      stopRetrying();
      await sending?.catch(() => {});
      await patiently(drain);
    },
  };
}
