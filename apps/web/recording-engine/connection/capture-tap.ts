import { listenEarly } from "../pcm/early-sound";
import { frameEndMs, type PcmBytes, SAMPLES_PER_MS } from "../pcm/pcm-frame";
import { HEARD_MS, HOLD_MS } from "../pcm/pcm-frame-queue";
import type { PcmChunkRange } from "../pcm/pcm-mixer";
import type { Engine } from "../session/engine";
import { type LiveConnection, recognitionLagMs } from "./live-connection";
import { pumpQueuedFrames } from "./pump-queued-frames";

/** Below this the transcript is as good as live again. */
export const CAUGHT_UP_LAG_MS = 10_000;

/** Somebody has asked for the recording: what is said until a connection is there belongs to it. */
export function listenAhead(engine: Engine): void {
  if (engine.capture?.isActive())
    engine.earlySound ??= listenEarly(engine.capture.stream, engine.sound.listen);
}

/** Lets the sound of the capture flow to a connection, and to the recording of the sound. */
export function attachPcmCapture(engine: Engine, connection: LiveConnection): void {
  // After a pause it may still lack the last words before, and can be sent them again.
  if (engine.route !== connection) engine.queue.clear();
  engine.route = connection;
  engine.isCatchingUp = false;
  startTap(engine);
}

/** While the computer slept no sound came, and what comes now is later than the samples say. */
export function restartTap(engine: Engine): void {
  engine.uploader?.boundary();
  engine.tap?.stop();
  startTap(engine);
}

function startTap(engine: Engine): void {
  const { capture, earlySound, queue, session } = engine;
  if (!capture) throw new Error("source_ended");
  // Whatever the clocks say, no sound lies before what has been captured already.
  const attachedAt = Math.max(session.captureStarts(earlySound?.elapsedMs() ?? 0), engine.captureEndMs);
  const { epoch } = engine.lease;
  engine.lastFrameAt = engine.clock.now();

  const keep = (pcm: PcmBytes, { sampleStart, sampleEnd }: PcmChunkRange) => {
    const frame = {
      pcm,
      startMs: attachedAt + sampleStart / SAMPLES_PER_MS,
      samples: sampleEnd - sampleStart,
    };
    engine.captureEndMs = Math.max(engine.captureEndMs, frameEndMs(frame));
    engine.uploader?.append(pcm, frame.startMs, epoch);
    if (!queue.push(frame)) refused(engine);
  };
  const onPcm = (pcm: PcmBytes, range: PcmChunkRange) => {
    const silentMs = engine.clock.now() - engine.lastFrameAt;
    engine.lastFrameAt += silentMs;
    if (!isWanted(engine, silentMs)) return;
    engine.meter.hear(pcm);
    keep(pcm, range);
    if (queue.holding && engine.lifecycle === "reconnecting") return;
    pumpQueuedFrames(engine);
    if (
      engine.isCatchingUp &&
      !queue.holding &&
      engine.route &&
      recognitionLagMs(engine.route) <= CAUGHT_UP_LAG_MS
    )
      engine.isCatchingUp = false;
    engine.events.healthCheck(engine.quiet.feed(pcm));
  };
  const onLost = () => engine.markIncomplete();

  if (!earlySound) {
    engine.tap = engine.sound.listen(capture.stream, onPcm, onLost);
    return;
  }
  // Held, it goes no faster than the service can take it.
  queue.hold(HOLD_MS, HEARD_MS);
  engine.earlySound = null;
  engine.tap = earlySound.handOver(keep, onPcm, onLost);
  engine.isCatchingUp = true;
  if (queue.backlogMs > CAUGHT_UP_LAG_MS) engine.reportHeld("catching-up");
}

function isWanted(engine: Engine, silentMs: number): boolean {
  if (engine.isSuspended) return false;
  if (engine.lifecycle === "recording") {
    if (engine.route?.token !== engine.token) return false;
    if (!engine.lease.hasLapsed()) return true;
    engine.events.leaseLapsed(silentMs);
    // The connection is just being replaced: whatever comes of that needs what is said meanwhile.
    if (engine.operation?.isBackground) return true;
  }
  return engine.lifecycle === "reconnecting" && engine.queue.holding;
}

/** More is held than can be kept. */
function refused(engine: Engine): void {
  if (engine.hasRefusedFrames) return;
  engine.hasRefusedFrames = true;
  engine.markIncomplete();
  if (engine.queue.holding) engine.reportHeld(null);
}

export function detachPcmTap(engine: Engine): void {
  if (!engine.tap) return;
  engine.uploader?.boundary();
  engine.tap.stop();
  engine.tap = null;
  engine.handlers.onLevel(0);
  engine.wantsBackfill = false;
  engine.quietReached();
  engine.reportHeld(engine.backfills.length ? "catching-up" : null);
}

export function releaseCapture(engine: Engine): void {
  detachPcmTap(engine);
  engine.earlySound?.stop();
  engine.earlySound = null;
  const { capture } = engine;
  engine.setCapture(null);
  capture?.stop();
}
