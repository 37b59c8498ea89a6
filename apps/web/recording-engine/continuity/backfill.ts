import { speakerInEpoch } from "../../transcript/speakers/speaker-epoch";
import { fetchKey } from "../connection/claim-key";
import { recognitionLagMs } from "../connection/live-connection";
import { MAX_BUFFERED_BYTES, MAX_LAG_MS, pumpQueuedFrames } from "../connection/pump-queued-frames";
import { queueFinal } from "../connection/queue-final";
import { recognitionParams } from "../connection/recognition-params";
import { PunctuationMonitor } from "../monitors/punctuation-monitor";
import { frameEndMs, type PcmFrame, SAMPLES_PER_MS } from "../pcm/pcm-frame";
import { withoutHead } from "../pcm/pcm-frame-queue";
import { SentPcmClock } from "../pcm/sent-pcm-clock";
import { FINISH_TIMEOUT_MS, RecognitionClient } from "../recognition/recognition-client";
import type { Utterance } from "../recognition/recognition-token";
import type { Engine } from "../session/engine";
import { askTwice, isRefusal } from "../session/failures";
import { withinTime } from "../session/within-time";
import { type BackfillConnection, type BackfillJob, newBackfillJob, unsentMs } from "./backfill-job";
import { quietMoment } from "./quiet-moment";
import { resumePointOf } from "./resume-point";

const FIRST_OPENING_MS = 8000;
const SENTENCES_PER_SECOND = 10;
const FRAME_BUDGET = 8;
export const BACKFILL_PUMP_MS = 100;
const RETRY_DELAYS_MS = [1000, 2000, 4000, 8000];

/** Gives the sound that was held a connection of its own, so that the live transcript is live again at once. */
export async function startBackfill(engine: Engine): Promise<void> {
  if (!engine.wantsBackfill) return;
  const job = newBackfillJob();
  if (engine.backfills.length === 0) {
    try {
      await withinTime(openBackfillStream(engine, job), FIRST_OPENING_MS, "recognition_interrupted");
    } catch {
      // Then all of it goes to the live connection, in order.
      cancelJob(job);
      engine.wantsBackfill = false;
      pumpQueuedFrames(engine);
      return;
    }
  }
  if (engine.wantsBackfill) await quietMoment(engine);
  if (!engine.wantsBackfill || engine.isStopping || engine.lifecycle !== "recording") {
    cancelJob(job);
    return;
  }
  addBackfill(engine, engine.queue.take(), job);
  engine.hasRefusedFrames = false;
  engine.wantsBackfill = false;
  engine.reportHeld("catching-up");
  // What was said while the sound was handed over.
  pumpQueuedFrames(engine);
}

/** Sound that gets its words later, under numbers from before what is being said. */
export function addBackfill(engine: Engine, frames: PcmFrame[], job = newBackfillJob()): void {
  job.frames = frames;
  const numbers = Math.ceil((unsentMs(job) / 1000) * SENTENCES_PER_SECOND);
  job.seq = engine.segments.takeNumbers(numbers);
  job.seqEnd = job.seq + numbers;
  engine.backfills.push(job);
  noteWaiting(engine);
}

const noteWaiting = ({ backfills, uploader }: Engine): void =>
  uploader?.noteWaiting(backfills.flatMap(({ frames }) => frames.slice(-1).map(frameEndMs)));

/** For an end while the network is lost: no live connection will come for what is held. Says whether there is any. */
export function backfillHeldSound(engine: Engine): boolean {
  const { queue } = engine;
  if (!queue.holding || !queue.next) return false;
  addBackfill(engine, queue.take());
  return true;
}

async function openBackfillStream(engine: Engine, job: BackfillJob): Promise<void> {
  engine.hasOpenedBackfill = true;
  const check = () => {
    if (job.isCancelled) throw new Error("capture_stopped");
  };
  let connection: BackfillConnection | null = null;
  const readyAction = () => (engine.isStopping ? "saving" : "recording");
  try {
    const waitingMs = job.frames.length ? unsentMs(job) : engine.queue.backlogMs;
    await askTwice(() => engine.lease.claim({ reason: "reconnect_held", replay_ms: Math.round(waitingMs) }));
    check();
    const key = await askTwice(() => fetchKey(engine));
    check();
    connection = createBackfillConnection(engine, job);
    await connection.client.connect(recognitionParams(engine, key));
    check();
    await askTwice(() => engine.lease.post(readyAction()));
    check();
    if (!connection.client.open) throw new Error("recognition_interrupted");
    job.stream = { connection, isEnding: false };
  } catch (error) {
    connection?.client.abort();
    // The claim has put the recorder back to the start.
    engine.lease.post(readyAction()).catch(() => {});
    throw error;
  }
}

function createBackfillConnection(engine: Engine, job: BackfillJob): BackfillConnection {
  const { epoch } = engine.lease;
  const failed = () => {
    if (!job.stream?.isEnding) retryBackfill(engine, job, connection);
  };

  function onFinal({ speaker, tStartMs, tEndMs, ...utterance }: Utterance): void {
    if (job.stream?.connection !== connection) return;
    if (job.seq >= job.seqEnd) {
      engine.markIncomplete();
      return;
    }
    job.attempts = 0;
    queueFinal(engine, {
      ...utterance,
      speaker: speakerInEpoch(speaker, epoch),
      ...(connection.clock.map(tStartMs, tEndMs) ?? { tStartMs: null, tEndMs: null }),
      seq: job.seq++,
      backfilled: true,
    });
  }

  const connection: BackfillConnection = {
    client: new RecognitionClient({
      onTokens(tokens) {
        for (const token of tokens) connection.punctuation.add(token);
      },
      onFinal,
      onStatus: (status) => (status === "error" || status === "disconnected") && failed(),
      onError: () => retryBackfill(engine, job, connection),
    }),
    clock: new SentPcmClock(epoch),
    punctuation: new PunctuationMonitor(),
  };
  return connection;
}

/** Runs every 100 ms. One stretch of sound at a time, from the oldest. */
export function pumpBackfill(engine: Engine): void {
  const [job] = engine.backfills;
  if (!job) return;
  if (job.stream) sendBackfill(engine, job, job.stream);
  else if (
    !engine.isStopping &&
    !engine.operation &&
    !engine.isSuspended &&
    engine.lifecycle === "recording" &&
    engine.clock.now() >= job.retryAt
  ) {
    engine.reportHeld("catching-up");
    void engine
      .run(() => openBackfillStream(engine, job).catch(() => noteFailure(engine, job)), true)
      .then(() => recheckAfterBackfill(engine));
  }
}

function sendBackfill(engine: Engine, job: BackfillJob, stream: NonNullable<BackfillJob["stream"]>): void {
  if (stream.isEnding) return;
  const { connection } = stream;
  for (let sent = 0; sent < FRAME_BUDGET; sent++) {
    const frame = job.frames[job.next];
    if (!frame) break;
    if (connection.client.bufferedBytes > MAX_BUFFERED_BYTES) return;
    if (!engine.isStopping && recognitionLagMs(connection) > MAX_LAG_MS) return;
    if (!connection.client.sendAudio(frame.pcm)) return;
    connection.clock.append(frame.samples, frame.startMs);
    job.next += 1;
  }
  if (job.next < job.frames.length) return;
  stream.isEnding = true;
  connection.client.disconnect(recognitionLagMs(connection) + FINISH_TIMEOUT_MS).then(
    () => job.stream === stream && dropJob(engine, job),
    () => retryBackfill(engine, job, connection),
  );
}

/** From the last understood word on, on a connection of its own again. */
function retryBackfill(engine: Engine, job: BackfillJob, connection: BackfillConnection): void {
  if (job.stream?.connection !== connection) return;
  // First: what it hands over while it is closed still counts.
  const point = resumePointOf(connection, true);
  connection.client.abort();
  job.stream = null;
  const index = point === null ? -1 : job.frames.findIndex((frame) => frameEndMs(frame) > point);
  const frame = job.frames[index];
  if (frame && point !== null && index < job.next) {
    const cut = Math.max(0, Math.floor((point - frame.startMs) * SAMPLES_PER_MS));
    if (cut > 0) job.frames[index] = withoutHead(frame, cut);
    job.next = index;
  }
  noteFailure(engine, job);
}

function noteFailure(engine: Engine, job: BackfillJob): void {
  const delay = RETRY_DELAYS_MS[job.attempts];
  job.attempts += 1;
  if (delay !== undefined) job.retryAt = engine.clock.now() + delay;
  else if (engine.isStopping) {
    // The others come first now.
    engine.backfills = [...engine.backfills.filter((other) => other !== job), job];
  } else {
    engine.markIncomplete();
    dropJob(engine, job);
  }
}

function dropJob(engine: Engine, job: BackfillJob): void {
  engine.backfills = engine.backfills.filter((other) => other !== job);
  cancelJob(job);
  noteWaiting(engine);
  if (engine.backfills.length === 0 && !engine.queue.holding && !engine.wantsBackfill)
    engine.reportHeld(null);
}

function cancelJob(job: BackfillJob): void {
  job.isCancelled = true;
  const { stream } = job;
  job.stream = null;
  stream?.connection.client.abort();
}

export function cancelAllBackfill(engine: Engine): void {
  for (const job of engine.backfills) cancelJob(job);
  engine.backfills = [];
}

/**
 * While stopping: until all held sound has its transcript, or the member has waited long enough. What nobody takes now
 * stays for another try.
 */
export async function drainBackfillAtStop(engine: Engine): Promise<void> {
  for (const job of engine.backfills)
    if (!job.stream) Object.assign(job, { attempts: 0, retryAt: 0, isRefused: false });
  while (!engine.finishesNow) {
    const [job] = engine.backfills;
    if (!job || job.attempts > RETRY_DELAYS_MS.length) return;
    if (!job.stream && engine.clock.now() >= job.retryAt)
      await openBackfillStream(engine, job).catch((error) => {
        // Nobody is kept waiting for what the service won't take.
        job.isRefused = isRefusal(error);
        if (job.isRefused) job.attempts = RETRY_DELAYS_MS.length;
        noteFailure(engine, job);
      });
    else await new Promise((resolve) => setTimeout(resolve, BACKFILL_PUMP_MS));
  }
  if (engine.backfills.length === 0) return;
  engine.markIncomplete();
  cancelAllBackfill(engine);
}

/** A live connection that was lost while another one was being opened has not been noticed. */
export function recheckAfterBackfill(engine: Engine): void {
  if (!engine.hasOpenedBackfill) return;
  engine.hasOpenedBackfill = false;
  if (engine.lifecycle === "recording" && !engine.isStopping && !engine.route?.client.open)
    engine.events.connectionLost();
}
