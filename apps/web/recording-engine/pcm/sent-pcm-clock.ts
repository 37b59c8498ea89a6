import { SAMPLES_PER_MS } from "./pcm-frame";

/** Starts this close together count as one, for they are sums of fractions. */
const TOLERANCE_MS = 0.000_001;

/** The service may set the start of a sentence this much too early, and its end as much too late. */
export const SLIP_MS = 400;

/** A stretch of audio that was sent without a gap, on the clock of the connection and on the session's. */
export interface SentPcmSpan {
  epoch: number;
  providerStartSample: number;
  providerEndSample: number;
  sessionStartMs: number;
  sessionEndMs: number;
}

/**
 * A speech connection counts only the audio it was sent, whatever was paused or skipped between. This tells when in
 * the meeting something was said.
 */
export class SentPcmClock {
  sentSamples = 0;
  readonly intervals: SentPcmSpan[] = [];

  constructor(readonly epoch: number) {}

  get spans(): readonly SentPcmSpan[] {
    return this.intervals;
  }

  get sentMs(): number {
    return this.sentSamples / SAMPLES_PER_MS;
  }

  append(samples: number, sessionStartMs: number): void {
    if (
      !Number.isSafeInteger(samples) ||
      samples <= 0 ||
      !Number.isFinite(sessionStartMs) ||
      sessionStartMs < 0
    )
      throw new RangeError("Invalid sent PCM interval");
    const last = this.intervals.at(-1);
    if (last && last.sessionEndMs - sessionStartMs > TOLERANCE_MS)
      throw new RangeError("Sent PCM session intervals overlap");
    const providerStartSample = this.sentSamples;
    this.sentSamples += samples;
    const end = {
      providerEndSample: this.sentSamples,
      sessionEndMs: sessionStartMs + samples / SAMPLES_PER_MS,
    };
    if (last && sessionStartMs - last.sessionEndMs <= TOLERANCE_MS) Object.assign(last, end);
    else this.intervals.push({ epoch: this.epoch, providerStartSample, sessionStartMs, ...end });
  }

  /** What was said on both sides of a gap begins before it and ends after it. None for what was never sent. */
  map(
    startMs: number | null | undefined,
    endMs: number | null | undefined,
  ): { tStartMs: number; tEndMs: number } | null {
    if (!isPosition(startMs) || !isPosition(endMs) || endMs < startMs) return null;
    const gaps = this.intervals
      .map(({ providerStartSample }) => providerStartSample / SAMPLES_PER_MS)
      .filter((gap) => gap > startMs && gap < endMs);
    // An edge that barely reaches over a gap has slipped: nobody stops within the first sound of a sentence.
    const from = gaps.findLast((gap) => gap - startMs < Math.min(SLIP_MS, endMs - gap)) ?? startMs;
    const to = gaps.find((gap) => endMs - gap < Math.min(SLIP_MS, gap - from)) ?? endMs;
    // Where two stretches meet, words begin in the later one and end in the earlier one.
    const first = this.intervals.findLast((span) => holds(span, from));
    const last = this.intervals.find((span) => holds(span, to));
    if (!first || !last) return null;
    const tStartMs = Math.round(sessionTime(first, from));
    return { tStartMs, tEndMs: Math.max(tStartMs, Math.round(sessionTime(last, to))) };
  }

  sessionMs(providerMs: number): number | null {
    const span = this.intervals.find((span) => holds(span, providerMs));
    return span ? sessionTime(span, providerMs) : null;
  }
}

const isPosition = (ms: number | null | undefined): ms is number =>
  typeof ms === "number" && Number.isFinite(ms) && ms >= 0;

const holds = ({ providerStartSample, providerEndSample }: SentPcmSpan, providerMs: number): boolean =>
  providerMs * SAMPLES_PER_MS >= providerStartSample && providerMs * SAMPLES_PER_MS <= providerEndSample;

const sessionTime = ({ providerStartSample, sessionStartMs }: SentPcmSpan, providerMs: number): number =>
  sessionStartMs + (providerMs * SAMPLES_PER_MS - providerStartSample) / SAMPLES_PER_MS;
