import type { ApiClient } from "@rurove/api-client/create-client";
import type { SoundJournal } from "../safekeeping/sound-journal";
import { type AudioPart, digestPcm, storeAudioPart } from "./audio-part";
import type { PartBuffer } from "./part-buffer";
import { untilSent } from "./until-sent";

/** A service that takes its time with each part must not fall behind the meeting. */
const AT_ONCE = 3;

interface PartSenderOptions {
  client: ApiClient;
  recordingId: string;
  buffer: PartBuffer;
  journal: Pick<SoundJournal, "read"> | null;
  /** Throws when nothing more may be sent. */
  assertWanted: () => void;
  onSent: () => void;
  /** Answers after how long it is tried again without anybody asking, if it is. */
  onFailed: (error: unknown) => number | null;
}

/** Sends the parts that wait, oldest first. */
export function createPartSender(options: PartSenderOptions) {
  const { client, recordingId, buffer, journal, assertWanted, onSent, onFailed } = options;
  const underWay = new Map<AudioPart, Promise<void>>();
  let retryTimer: ReturnType<typeof setTimeout> | null = null;

  async function send(part: AudioPart): Promise<void> {
    const payload = part.payload ?? (await journal?.read(part.sequence))?.pcm;
    if (payload?.length !== part.bytes) throw new Error("kept_sound_unreadable");
    part.sha256 ??= await digestPcm(payload);
    assertWanted();
    await storeAudioPart(client, recordingId, part, payload, part.sha256);
    assertWanted();
    buffer.confirm(part);
    onSent();
  }

  async function sendAndGoOn(part: AudioPart): Promise<void> {
    try {
      await send(part);
    } catch (error) {
      const retryMs = onFailed(error);
      if (retryMs !== null) retryTimer ??= setTimeout(retry, retryMs);
      throw error;
    } finally {
      underWay.delete(part);
    }
    start();
  }

  /** Unless that goes on already, or is to be tried again in a moment. */
  function start(): void {
    if (retryTimer !== null) return;
    const next = buffer.waiting.filter((part) => !underWay.has(part)).slice(0, AT_ONCE - underWay.size);
    for (const part of next) {
      const sending = sendAndGoOn(part);
      underWay.set(part, sending);
      // Its failure has been told, and it comes again.
      sending.catch(() => {});
    }
  }

  function retry(): void {
    retryTimer = null;
    start();
  }

  function stopRetrying(): void {
    if (retryTimer !== null) clearTimeout(retryTimer);
    retryTimer = null;
  }

  async function sendSome(): Promise<void> {
    assertWanted();
    start();
    await Promise.all(underWay.values());
  }

  return {
    /** Sends what waits. */
    start,
    stopRetrying,
    /** Resolves when nothing waits any more. */
    async sendRest(): Promise<void> {
      stopRetrying();
      await Promise.allSettled(underWay.values());
      while (buffer.waiting.length > 0) await untilSent(sendSome);
    },
  };
}
