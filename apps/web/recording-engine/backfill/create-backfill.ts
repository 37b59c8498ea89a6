import type { LiveConnection } from "../connection/live-connection";
import { resumePointOf } from "../connection/resume-point";
import type { LiveFinal, WaitingSound } from "../live-recording";
import { type PcmFrame, SAMPLES_PER_MS } from "../pcm/pcm-frame";
import { FINISH_TIMEOUT_MS } from "../recognition/recognition-client";
import type { StoredSound } from "../safekeeping/read-kept-sound";
import { isRefusal } from "../session/failures";
import { retryDelay } from "../session/retry-delay";
import { withinTime } from "../session/within-time";
import { createHeldSound, type HeldSound } from "./held-sound";

const FIRST_OPENING_MS = 8000;
const SENTENCES_PER_SECOND = 10;
const FRAME_BUDGET = 8;
/** So often sound is sent, as long as there is any. */
export const BACKFILL_MS = 100;
const LONGEST_RETRY_MS = 30_000;
/** After so many failures in a row somebody else may know better than to go on. */
const TRIES = 5;
/** Times of sound on the disk are rounded. */
const JOIN_MS = 2;

/** One stretch of sound on its way to words. */
interface Job {
  sound: HeldSound;
  /** The numbers kept free for its sentences. */
  seq: number;
  seqEnd: number;
  connection: LiveConnection | null;
  /** Since its last sentence. */
  failures: number;
  /** Aborted when nobody wants its words any more. */
  end: AbortController;
}

interface Options {
  /** For so much sound. */
  openConnection: (replayMs: number, signal: AbortSignal) => Promise<LiveConnection>;
  takeNumbers: (count: number) => number;
  say: (final: LiveFinal) => void;
  now: () => number;
  /** More sentences would find no room now. */
  mustWait: () => boolean;
  /** Somebody waits for it, however far the service is behind. */
  isAwaited: () => boolean;
  /** Aborted when nobody waits any longer. */
  enough: AbortSignal;
  /** What still waits has become more or less. */
  onChange: () => void;
  /** Words that will never come. */
  onMissing: () => void;
}

/**
 * Sound that was held gets its words later, stretch by stretch, each on a connection of its own and under numbers from
 * before what is being said. However often that fails, it is tried on: the sound is there.
 */
export function createBackfill({
  openConnection,
  takeNumbers,
  say,
  now,
  mustWait,
  isAwaited,
  enough,
  onChange,
  onMissing,
}: Options) {
  /** From the oldest. */
  let jobs: Job[] = [];
  /** Of the service, in a row: what troubles it troubles every stretch. */
  let failures = 0;
  let retryAt = 0;
  let opening: Promise<unknown> | null = null;

  /** The stretch that has a connection, or gets the next one: the oldest, unless others have failed less often. */
  const current = (): Job | undefined =>
    jobs.find(({ connection }) => connection) ??
    jobs.reduce<Job | undefined>(
      (best, job) => (best && best.failures <= job.failures ? best : job),
      undefined,
    );

  const newJob = (): Job => ({
    sound: createHeldSound(onMissing),
    seq: 0,
    seqEnd: 0,
    connection: null,
    failures: 0,
    end: new AbortController(),
  });

  function takeRange(job: Job, count: number): void {
    job.seq = takeNumbers(count);
    job.seqEnd = job.seq + count;
  }

  /** There is so much more of it: numbers for that join the others, or all are new. */
  function take(job: Job, ms: number): void {
    const left = job.seqEnd - job.seq;
    const count = Math.ceil((ms / 1000) * SENTENCES_PER_SECOND);
    const first = takeNumbers(count);
    if (first !== job.seqEnd) {
      takeNumbers(left);
      job.seq = first;
      job.seqEnd = first + left;
    }
    job.seqEnd += count;
    if (!jobs.includes(job)) jobs.push(job);
    onChange();
  }

  /** The stretch that goes on at this time: no cut may go through a word. */
  function joinedBy(startMs: number): Job | undefined {
    const last = jobs.at(-1);
    const isOpen = last && !last.connection?.client.isEnding;
    return isOpen && Math.abs(startMs - last.sound.endMs()) < JOIN_MS ? last : undefined;
  }

  async function open(job: Job, replayMs = job.sound.leftMs()): Promise<void> {
    const connection = await openConnection(replayMs, job.end.signal);
    job.connection = connection;
    connection.listen({
      onFinal(said) {
        if (job.seq >= job.seqEnd) return onMissing();
        job.failures = 0;
        failures = 0;
        say({ ...said, seq: job.seq++, backfilled: true });
      },
      onLost: () => retry(job, connection),
    });
  }

  function send(job: Job, connection: LiveConnection): void {
    if (connection.client.isEnding) return;
    for (let sent = 0; sent < FRAME_BUDGET; sent++) {
      const frame = job.sound.next;
      if (!frame) break;
      if (!connection.keepsUp(isAwaited()) || !connection.send(frame)) return;
      job.sound.sent();
    }
    if (job.sound.leftMs() > 0) return;
    connection.client.disconnect(connection.lagMs() + FINISH_TIMEOUT_MS).then(
      () => job.connection === connection && drop(job),
      () => retry(job, connection),
    );
  }

  /** From the last understood word on, on a connection of its own again. */
  function retry(job: Job, connection: LiveConnection): void {
    if (job.connection !== connection) return;
    const point = resumePointOf(connection, true);
    // What it hands over while it is ended still counts.
    connection.end();
    job.connection = null;
    if (point !== null) job.sound.rewind(point);
    noteFailure(job);
  }

  function noteFailure(job: Job): void {
    retryAt = now() + retryDelay(failures, LONGEST_RETRY_MS);
    failures += 1;
    job.failures += 1;
  }

  /** One at a time, whoever asks for it. Answers with the failure, or null. */
  function openNext(): Promise<unknown> {
    opening ??= openCurrent().finally(() => {
      opening = null;
    });
    return opening;
  }

  async function openCurrent(): Promise<unknown> {
    const job = current();
    try {
      if (job) await open(job);
      return null;
    } catch (error) {
      if (job) noteFailure(job);
      return error;
    }
  }

  function cancel(job: Job): void {
    job.end.abort(new Error("capture_stopped"));
    const { connection } = job;
    job.connection = null;
    connection?.end();
  }

  function drop(job: Job): void {
    jobs = jobs.filter((other) => other !== job);
    cancel(job);
    onChange();
  }

  function cancelAll(): void {
    if (jobs.length === 0) return;
    for (const job of jobs) cancel(job);
    jobs = [];
    onChange();
  }

  return {
    get isEmpty(): boolean {
      return jobs.length === 0;
    },
    /** How much sound has no words yet. */
    leftMs: (): number =>
      jobs.reduce((sum, { sound, connection }) => sum + sound.leftMs() + (connection?.lagMs() ?? 0), 0),

    /** What still waits, from the oldest. */
    get waiting(): WaitingSound[] {
      return jobs.map(({ sound, seqEnd }) => ({ seqEnd, startMs: sound.positionMs(), endMs: sound.endMs() }));
    },

    /** Takes a stretch of sound over. `opened`: with the connection that is there for it. */
    add(frames: PcmFrame[], opened?: Job): void {
      const [first] = frames;
      const job = opened ?? (first && joinedBy(first.startMs)) ?? newJob();
      job.sound.append(frames);
      take(job, frames.reduce((sum, { samples }) => sum + samples, 0) / SAMPLES_PER_MS);
    },
    /** The same for sound that lies on the disk. */
    addStored(stored: StoredSound): void {
      const joined = joinedBy(stored.startMs);
      const job = joined?.sound.appendStored(stored) ? joined : newJob();
      if (job !== joined) job.sound.appendStored(stored);
      take(job, stored.endMs - stored.startMs);
    },
    /** A connection for sound that goes on being held until it is there. */
    async openAhead(heldMs: number): Promise<Job> {
      const job = newJob();
      try {
        await withinTime(() => open(job, heldMs), FIRST_OPENING_MS, "recognition_interrupted");
        return job;
      } catch (error) {
        cancel(job);
        throw error;
      }
    },
    cancel,
    /** Others have used numbers that were kept free. */
    renumber(): void {
      for (const job of jobs) takeRange(job, job.seqEnd - job.seq);
    },

    /** A stretch needs a connection, and may have one. */
    get isDue(): boolean {
      const job = current();
      return job !== undefined && !job.connection && !opening && now() >= retryAt;
    },
    openNext,
    /** Sends some of the stretch that has a connection. */
    pump(): void {
      const job = current();
      if (job?.connection && !mustWait()) send(job, job.connection);
    },
    /**
     * Until everything has its words, or nobody waits any longer. What the service refuses stays, and so does what it
     * doesn't take after several tries, unless `goesOn`. Answers with the refusal, or null.
     */
    async drain(goesOn: (failure: unknown) => boolean): Promise<unknown> {
      let failure: unknown = null;
      failures = 0;
      retryAt = 0;
      while (!enough.aborted) {
        const job = current();
        if (!job || (failures >= TRIES && !goesOn(failure))) return null;
        if (!job.connection && now() >= retryAt) {
          failure = await openNext();
          // Nobody is kept waiting for what the service won't take.
          if (isRefusal(failure)) return failure;
        } else await new Promise((resolve) => setTimeout(resolve, BACKFILL_MS));
      }
      if (jobs.length > 0) onMissing();
      cancelAll();
      return null;
    },
    cancelAll,
  };
}

export type Backfill = ReturnType<typeof createBackfill>;
