import type { ApiClient } from "@rurove/api-client/create-client";
import {
  type AudioRecording,
  abortAudioRecording,
  finalizeAudioRecording,
  heartbeatAudioRecording,
} from "@rurove/api-client/resources/audio-recordings";
import { refusalOf } from "../../service/refusal";
import { BYTES_PER_MS, type PcmBytes } from "../pcm/pcm-frame";
import type { SoundJournal, SoundNews } from "../safekeeping/sound-journal";
import type { AudioPersistenceStatus } from "./audio-persistence-status";
import { isRetryable } from "./is-retryable";
import { createPartBuffer, isWhole } from "./part-buffer";
import { createPartSender } from "./part-sender";
import { sendKeptSound } from "./send-kept-sound";
import { untilSent } from "./until-sent";
import { findRecording, NOT_FINALIZED, waitForFinalization } from "./wait-for-finalization";

const RETRY_MS = 2_000;
const HEARTBEAT_MS = 60_000;
/** What isn't allowed now may be so again: a suspension is lifted, somebody signs in. */
const REFUSED_RETRY_MS = 60_000;
const REFUSED = ["signedOut", "notAllowed", "notFound"];
/** From then on it is told, until no more than the newest parts are missing. */
const LATE_BYTES = 60_000 * BYTES_PER_MS;
const ON_TIME_BYTES = 20_000 * BYTES_PER_MS;

/** How far the sound is. */
type Stage =
  | "recording"
  /** The meeting is over, and what is left is sent */
  | "delivering"
  /** The service makes a recording of it, and needs this computer no more */
  | "committed"
  | "saved"
  | "abandoned";

export type AudioRecordingUploader = ReturnType<typeof createAudioRecordingUploader>;

/**
 * Sends the sound of a meeting to the service while it is recorded, in numbered parts, and keeps each until the
 * service has confirmed every byte of it. `journal` is the copy that outlives the page, `buffer` has what was said before
 * there was a recording.
 */
export function createAudioRecordingUploader(
  client: ApiClient,
  recording: Pick<AudioRecording, "id" | "session_id">,
  onStatus: (status: AudioPersistenceStatus) => void,
  journal: SoundJournal | null = null,
  buffer = createPartBuffer(journal),
) {
  let stage: Stage = "recording";
  /** Of the last request, in a way that doesn't pass by itself. What does is told once the sound is late. */
  let hasFailed = false;
  let isLate = false;
  /** What was left at the end */
  let delivery: { durationMs: number; total: number } | null = null;
  let finishing: Promise<AudioRecording> | null = null;
  let isBeating = false;
  const sender = createPartSender({
    client,
    recordingId: recording.id,
    buffer,
    journal,
    assertWanted,
    onSent() {
      hasFailed = false;
      notify();
    },
    onFailed(error) {
      noteFailure(error);
      if (stage !== "recording") return null;
      return REFUSED.includes(refusalOf(error).kind) ? REFUSED_RETRY_MS : RETRY_MS;
    },
  });
  const heartbeatTimer = setInterval(beat, HEARTBEAT_MS);
  notify();
  sender.start();

  function notify(): void {
    if (stage === "abandoned") return;
    isLate = buffer.heldBytes >= (isLate ? ON_TIME_BYTES : LATE_BYTES);
    onStatus({
      state: statusOf(stage, hasFailed),
      ...(isLate && { isLate }),
      pendingBytes: buffer.heldBytes,
      missingSamples: buffer.missingSamples,
      ...(delivery &&
        stage !== "saved" && {
          delivery: {
            total: delivery.total,
            remaining: buffer.heldBytes,
            committed: stage === "committed",
          },
        }),
    });
  }

  /** To be asked after every wait. */
  function assertWanted(): void {
    if (stage === "abandoned") throw new Error("audio_upload_abandoned");
  }

  function noteFailure(error: unknown): void {
    hasFailed = !isRetryable(error);
    notify();
  }

  function stopTimers(): void {
    sender.stopRetrying();
    clearInterval(heartbeatTimer);
  }

  /** The service gives up a recording that it hears nothing of. */
  async function beat(): Promise<void> {
    if (isBeating) return;
    isBeating = true;
    try {
      await heartbeatAudioRecording(client, recording.id);
    } catch (error) {
      noteFailure(error);
    } finally {
      isBeating = false;
    }
  }

  async function deliver(durationMs: number): Promise<AudioRecording> {
    buffer.seal();
    if (stage === "recording") stage = "delivering";
    delivery ??= { durationMs, total: buffer.heldBytes };
    notify();
    const accepted = await sendRest(durationMs).catch(beginAnew);
    journal?.forget();
    const made = await waitForFinalization(client, accepted, assertWanted);
    stage = "saved";
    hasFailed = false;
    notify();
    return made;
  }

  async function sendRest(durationMs: number): Promise<AudioRecording> {
    await sender.sendRest();
    assertWanted();
    if (buffer.sealedParts > 0) return untilSent(() => commit(durationMs));
    stopTimers();
    journal?.forget();
    throw new Error("audio_capture_empty");
  }

  /** The service gives up a recording that it hasn't heard of for an hour. This computer still has all of it. */
  async function beginAnew(error: unknown): Promise<AudioRecording> {
    const isGivenUp = refusalOf(error).kind === "notFound" || (error as Error).message === NOT_FINALIZED;
    const anew = isGivenUp && journal ? await sendKeptSound(client, journal.place) : null;
    if (!anew) throw error;
    stopTimers();
    return anew;
  }

  /** Looks first: the service may have heard a request whose answer was lost. */
  async function commit(durationMs: number): Promise<AudioRecording> {
    assertWanted();
    const found = await findRecording(client, recording);
    assertWanted();
    stopTimers();
    if (found.state === "ready") return found;
    stage = "committed";
    notify();
    if (found.state === "finalizing") return found;
    const summary = { part_count: buffer.sealedParts, session_duration_ms: durationMs };
    return finalizeAudioRecording(client, recording.id, summary);
  }

  function abandon(): boolean {
    if (stage === "abandoned" || stage === "saved") return false;
    stage = "abandoned";
    stopTimers();
    buffer.drop();
    return true;
  }

  return {
    /** What this computer's disk has of it. */
    journal,
    /** What the service lacks outlives the page. */
    get isKept(): boolean {
      return buffer.isKept;
    },
    /** Where the sound ends in the meeting. */
    get captureEndMs(): number {
      return buffer.endMs;
    },
    append(pcm: PcmBytes, startMs: number, epoch: number): void {
      if (stage !== "recording" || pcm.length === 0) return;
      // Not with every piece: twelve times a second the whole page would look whether that means anything to it.
      if (buffer.append(pcm, startMs, epoch)) notify();
      sender.start();
    },
    /** What comes next does not join what came before. */
    boundary(): void {
      if (stage !== "recording") return;
      buffer.seal();
      sender.start();
    },
    /** In case the page is killed. */
    note(news: SoundNews): void {
      if (stage !== "abandoned") journal?.note(news);
    },
    /** Sends the rest and waits until the service has made one recording of it. After a failure it may be repeated. */
    async finish(durationMs: number): Promise<AudioRecording> {
      if (finishing) return finishing;
      assertWanted();
      if (!isWhole(durationMs) || (delivery && delivery.durationMs !== durationMs))
        throw new Error("invalid_audio_duration");
      finishing = deliver(durationMs).catch((error) => {
        finishing = null;
        hasFailed = true;
        notify();
        throw error;
      });
      return finishing;
    },
    /** Gives the recording up; what the service was already asked to keep stays there. */
    abort(): void {
      const isCommitted = stage === "committed";
      if (!abandon()) return;
      if (isCommitted) {
        journal?.close();
        return;
      }
      journal?.forget();
      abortAudioRecording(client, recording.id).catch(() => {});
    },
    /** Leaves the rest to a later page: this one can't go on. */
    leave(): void {
      if (abandon()) journal?.close();
    },
  };
}

function statusOf(stage: Stage, hasFailed: boolean): AudioPersistenceStatus["state"] {
  if (stage === "saved") return "saved";
  if (hasFailed) return "error";
  return stage === "recording" ? "recording" : "uploading";
}
