import { type ApiClient, ApiClientError } from "@rurove/api-client/create-client";
import {
  type AudioRecording,
  abortAudioRecording,
  finalizeAudioRecording,
  heartbeatAudioRecording,
  listAudioRecordings,
} from "@rurove/api-client/resources/audio-recordings";
import { BYTES_PER_MS, BYTES_PER_SAMPLE, joinPcm, type PcmBytes } from "../pcm/pcm-frame";
import type { SoundJournal } from "../safekeeping/sound-journal";
import { type AudioPart, digestPcm, storeAudioPart } from "./audio-part";
import type { AudioPersistenceStatus } from "./audio-persistence-status";
import { isRetryable } from "./is-retryable";

export const PART_MS = 10_000;
const PART_BYTES = PART_MS * BYTES_PER_MS;
/** As much as a lost connection may hold back, and a minute more. */
export const BUFFER_MS = 360_000;
const BUFFER_BYTES = BUFFER_MS * BYTES_PER_MS;
const CONTINUITY_MS = 1;
const RETRY_MS = 2_000;
const FINISH_TRIES = 10;
const HEARTBEAT_MS = 60_000;
const POLL_MS = 3_000;
/** The service needs its time for a meeting of many hours. */
const FINALIZATION_MS = 7_500_000;

/**
 * Sends the sound of a meeting to the service while it is recorded, in numbered parts, and keeps each until the
 * service has confirmed every byte of it.
 */
export class AudioRecordingUploader {
  #parts: AudioPart[] = [];
  #current: PcmBytes[] = [];
  #currentBytes = 0;
  #currentStartMs = 0;
  #currentEpoch = 0;
  #nextSequence = 0;
  #bufferedBytes = 0;
  #missingSamples = 0;
  #capturedEndMs = 0;
  #stopped = false;
  #abandoned = false;
  #accessLost = false;
  #failed = false;
  #durationMs: number | null = null;
  #finishTotal: number | null = null;
  #committed = false;
  #saved: AudioRecording | null = null;
  #sending: Promise<void> | null = null;
  #finishing: Promise<AudioRecording> | null = null;
  #retryTimer: ReturnType<typeof setTimeout> | null = null;
  #heartbeatTimer: ReturnType<typeof setInterval>;
  #heartbeatPending = false;

  readonly #client: ApiClient;
  readonly #recording: Pick<AudioRecording, "id" | "session_id">;
  readonly #onStatus: (status: AudioPersistenceStatus) => void;
  /** Outlives the page. */
  readonly #journal: SoundJournal | null;

  constructor(
    client: ApiClient,
    recording: Pick<AudioRecording, "id" | "session_id">,
    onStatus: (status: AudioPersistenceStatus) => void,
    journal: SoundJournal | null = null,
  ) {
    this.#client = client;
    this.#recording = recording;
    this.#onStatus = onStatus;
    this.#journal = journal;
    this.#heartbeatTimer = setInterval(() => this.#heartbeat(), HEARTBEAT_MS);
    this.notify();
  }

  get captureEndMs(): number {
    return this.#capturedEndMs;
  }

  notify(): void {
    if (this.#abandoned) return;
    this.#onStatus({
      state: this.#state(),
      pendingBytes: this.#bufferedBytes,
      missingSamples: this.#missingSamples,
      ...(this.#stopped &&
        !this.#saved && {
          delivery: {
            total: this.#finishTotal ?? this.#bufferedBytes,
            remaining: this.#bufferedBytes,
            committed: this.#committed,
          },
        }),
    });
  }

  append(pcm: PcmBytes, startMs: number, epoch: number): void {
    if (this.#stopped || this.#abandoned || this.#accessLost || pcm.length === 0) return;
    if (!isTime(startMs) || !isWhole(epoch) || pcm.length % BYTES_PER_SAMPLE !== 0)
      throw new Error("invalid_audio_samples");
    const currentEndMs = this.#currentStartMs + this.#currentBytes / BYTES_PER_MS;
    if (epoch !== this.#currentEpoch || Math.abs(startMs - currentEndMs) >= CONTINUITY_MS) this.seal();

    if (this.#bufferedBytes + pcm.length > BUFFER_BYTES) {
      this.#captured(startMs, pcm.length);
      this.seal();
      this.#missingSamples += pcm.length / BYTES_PER_SAMPLE;
      this.notify();
      return;
    }
    for (let taken = 0; taken < pcm.length; ) {
      if (this.#currentBytes === 0) {
        this.#currentStartMs = startMs + taken / BYTES_PER_MS;
        this.#currentEpoch = epoch;
      }
      const slice = pcm.slice(taken, taken + PART_BYTES - this.#currentBytes);
      this.#journal?.keep(this.#currentPlace, this.#currentBytes, slice);
      this.#current.push(slice);
      this.#currentBytes += slice.length;
      this.#bufferedBytes += slice.length;
      this.#captured(this.#currentStartMs, this.#currentBytes);
      taken += slice.length;
      if (this.#currentBytes < PART_BYTES) continue;
      this.seal();
      // Not with every piece: twelve times a second the whole page would look whether that means anything to it.
      this.notify();
    }
    this.#drainLater();
  }

  /** In case the page is killed: stretches of the sound that end here have no words yet. */
  noteWaiting(waitingUntil: number[]): void {
    if (!this.#abandoned) this.#journal?.note({ waitingUntil });
  }

  /** What comes next does not join what came before. */
  boundary(): void {
    if (this.#stopped || this.#abandoned) return;
    this.seal();
    this.#drainLater();
  }

  /** Nothing more is added to the current part. */
  seal(): void {
    if (this.#currentBytes === 0) return;
    this.#parts.push({ ...this.#currentPlace, payload: joinPcm(this.#current) });
    this.#nextSequence += 1;
    this.#current = [];
    this.#currentBytes = 0;
  }

  /** Sends the waiting parts, oldest first. */
  drain(): Promise<void> {
    if (this.#sending) return this.#sending;
    if (this.#abandoned || this.#accessLost) return Promise.reject(this.#goneError());
    if (this.#retryTimer !== null || this.#parts.length === 0) return Promise.resolve();
    this.#sending = this.#sendParts();
    return this.#sending;
  }

  /** Sends the rest and waits until the service has made one recording of it. After a failure it may be repeated. */
  finish(durationMs: number): Promise<AudioRecording> {
    if (this.#saved) return Promise.resolve(this.#saved);
    if (this.#finishing) return this.#finishing;
    if (this.#abandoned || this.#accessLost) return Promise.reject(this.#goneError());
    if (!isWhole(durationMs) || (this.#durationMs !== null && this.#durationMs !== durationMs))
      return Promise.reject(new Error("invalid_audio_duration"));
    this.#finishing = this.#finish(durationMs)
      .catch((error) => {
        this.#fail(error);
        throw error;
      })
      .finally(() => {
        this.#finishing = null;
      });
    return this.#finishing;
  }

  async waitForFinalization(known?: AudioRecording): Promise<AudioRecording> {
    const deadline = performance.now() + FINALIZATION_MS;
    let recording = known;
    for (;;) {
      this.#assertActive();
      if (recording?.state === "ready") return recording;
      if (recording && recording.state !== "finalizing") throw new Error("audio_not_finalized");
      if (performance.now() > deadline) throw new Error("audio_finalization_unconfirmed");
      if (recording) await sleep(POLL_MS);
      this.#assertActive();
      try {
        recording = await this.#findRecording();
      } catch (error) {
        if (!isRetryable(error)) throw error;
        await sleep(POLL_MS);
      }
    }
  }

  /** Gives the recording up; what the service was already asked to keep stays there. */
  abort(): void {
    if (this.#abandoned || this.#saved) return;
    this.#abandoned = true;
    this.#clearTimers();
    if (this.#committed) {
      this.#journal?.close();
      return;
    }
    this.#dropAudio();
    this.#journal?.forget();
    abortAudioRecording(this.#client, this.#recording.id).catch(() => {});
  }

  get #currentPlace() {
    return {
      sequence: this.#nextSequence,
      startMs: Math.round(this.#currentStartMs),
      epoch: this.#currentEpoch,
    };
  }

  #state(): AudioPersistenceStatus["state"] {
    if (this.#saved) return "saved";
    if (this.#failed) return "error";
    return this.#stopped ? "uploading" : "recording";
  }

  #captured(startMs: number, bytes: number): void {
    this.#capturedEndMs = Math.max(
      this.#capturedEndMs,
      Math.floor(Math.round(startMs) + bytes / BYTES_PER_MS),
    );
  }

  /** The run itself tells its failure and comes again. */
  #drainLater(): void {
    this.drain().catch(() => {});
  }

  async #sendParts(): Promise<void> {
    try {
      for (let part = this.#parts[0]; part && !this.#abandoned; part = this.#parts[0]) {
        part.sha256 ??= await digestPcm(part.payload);
        await this.#journal?.settle();
        if (this.#abandoned || this.#accessLost) return;
        await storeAudioPart(this.#client, this.#recording.id, { ...part, sha256: part.sha256 });
        if (this.#abandoned || this.#accessLost) return;
        this.#parts.shift();
        this.#bufferedBytes -= part.payload.length;
        this.#journal?.note({ confirmed: part.sequence + 1 });
        this.#failed = false;
        this.notify();
      }
    } catch (error) {
      this.#fail(error);
      if (!this.#stopped && !this.#abandoned && !this.#accessLost) this.#retry();
      throw error;
    } finally {
      this.#sending = null;
    }
  }

  #retry(): void {
    this.#retryTimer ??= setTimeout(() => {
      this.#retryTimer = null;
      this.#drainLater();
    }, RETRY_MS);
  }

  async #finish(durationMs: number): Promise<AudioRecording> {
    this.#stopped = true;
    this.#durationMs = durationMs;
    this.#cancelRetry();
    this.seal();
    this.#finishTotal ??= this.#bufferedBytes;
    this.notify();
    await this.#sending?.catch(() => {});
    await patiently(() => this.drain());
    this.#assertActive();
    if (this.#nextSequence === 0) {
      this.#clearTimers();
      this.#journal?.forget();
      throw new Error("audio_capture_empty");
    }
    const accepted = await patiently(() => this.#finalize(durationMs));
    this.#journal?.forget();
    const recording = await this.waitForFinalization(accepted);
    this.#assertActive();
    this.#saved = recording;
    this.#failed = false;
    this.notify();
    return recording;
  }

  /** Looks first: the service may have heard a request whose answer was lost. */
  async #finalize(durationMs: number): Promise<AudioRecording> {
    this.#assertActive();
    const recording = await this.#findRecording();
    this.#assertActive();
    this.#clearTimers();
    if (recording.state === "ready") return recording;
    this.#committed = true;
    this.notify();
    if (recording.state === "finalizing") return recording;
    const summary = { part_count: this.#nextSequence, session_duration_ms: durationMs };
    return finalizeAudioRecording(this.#client, this.#recording.id, summary);
  }

  async #findRecording(): Promise<AudioRecording> {
    const recordings = await listAudioRecordings(this.#client, this.#recording.session_id);
    const recording = recordings.find(({ id }) => id === this.#recording.id);
    if (!recording) throw new Error("audio_not_finalized");
    return recording;
  }

  async #heartbeat(): Promise<void> {
    if (this.#heartbeatPending || this.#committed || this.#saved || this.#abandoned) return;
    this.#heartbeatPending = true;
    try {
      await heartbeatAudioRecording(this.#client, this.#recording.id);
    } catch (error) {
      this.#fail(error);
    } finally {
      this.#heartbeatPending = false;
    }
  }

  #fail(error: unknown): void {
    if (error instanceof ApiClientError && [401, 403, 404].includes(error.status)) {
      this.#accessLost = true;
      this.#clearTimers();
      this.#dropAudio();
      // Whoever is only signed out comes back for it.
      if (error.status === 401) this.#journal?.close();
      else this.#journal?.forget();
    }
    this.#failed = true;
    this.notify();
  }

  #assertActive(): void {
    if (this.#abandoned || this.#accessLost) throw this.#goneError();
  }

  #goneError(): Error {
    return new Error(this.#abandoned ? "audio_upload_abandoned" : "audio_access_lost");
  }

  #dropAudio(): void {
    this.#parts = [];
    this.#current = [];
    this.#currentBytes = 0;
    this.#bufferedBytes = 0;
  }

  #cancelRetry(): void {
    if (this.#retryTimer !== null) clearTimeout(this.#retryTimer);
    this.#retryTimer = null;
  }

  #clearTimers(): void {
    this.#cancelRetry();
    clearInterval(this.#heartbeatTimer);
  }
}

const isWhole = (value: number): boolean => Number.isSafeInteger(value) && value >= 0;
const isTime = (value: number): boolean =>
  Number.isFinite(value) && value >= 0 && value <= Number.MAX_SAFE_INTEGER;

const sleep = (ms: number): Promise<void> => new Promise((resolve) => setTimeout(resolve, ms));

/** A connection that drops for a moment at the very end must not cost the whole recording. */
async function patiently<T>(request: () => Promise<T>): Promise<T> {
  for (let tries = 1; ; tries += 1) {
    try {
      return await request();
    } catch (error) {
      if (tries === FINISH_TRIES || !isRetryable(error)) throw error;
      await sleep(RETRY_MS);
    }
  }
}
