import type { LiveConnection } from "../connection/live-connection";
import { recognitionLagMs } from "../connection/live-connection";
import { type PcmFrame, SAMPLES_PER_MS } from "../pcm/pcm-frame";

/** Held sound that gets its transcript on a connection of its own, while the live one goes on. */
export interface BackfillJob {
  frames: PcmFrame[];
  /** The index of the next frame to send. */
  next: number;
  /** The numbers kept free for its sentences. */
  seq: number;
  seqEnd: number;
  stream: { connection: BackfillConnection; isEnding: boolean } | null;
  /** Failures since the last sentence. */
  attempts: number;
  retryAt: number;
  /** The service won't take it, however often it is asked. */
  isRefused: boolean;
  isCancelled: boolean;
}

export type BackfillConnection = Pick<LiveConnection, "client" | "clock" | "punctuation">;

export const newBackfillJob = (): BackfillJob => ({
  frames: [],
  next: 0,
  seq: 0,
  seqEnd: 0,
  stream: null,
  attempts: 0,
  retryAt: 0,
  isRefused: false,
  isCancelled: false,
});

export const unsentMs = ({ frames, next }: BackfillJob): number =>
  frames.slice(next).reduce((sum, { samples }) => sum + samples, 0) / SAMPLES_PER_MS;

/** How much of its sound has no transcript yet. */
export const backfillLeftMs = (job: BackfillJob): number =>
  unsentMs(job) + (job.stream ? recognitionLagMs(job.stream.connection) : 0);
