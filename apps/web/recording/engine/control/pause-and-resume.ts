import { attachPcmCapture, detachPcmTap } from "../connection/capture-tap";
import { openRecognitionStream } from "../connection/open-recognition-stream";
import type { Engine } from "../session/engine";
import { drainQueuedAudio, finishConnection } from "./finish-connection";
import { interruptRecording } from "./interrupt-recording";
import { closePauseWindow, endPauseWindow, openPauseWindow } from "./pause-window";

export async function pauseRecording(engine: Engine): Promise<void> {
  await engine.backgroundDone();
  if (engine.lifecycle !== "recording" || engine.operation || engine.isStopping) return;
  const { token } = engine;
  engine.enter("pausing");
  // At once: what is said from now on is nobody's business.
  detachPcmTap(engine);
  const pause = async () => {
    await drainQueuedAudio(engine);
    await engine.lease.post("pause");
    if (engine.isStopping) return;
    engine.assertCurrent(token);
    if (engine.connection?.client.open) openPauseWindow(engine, engine.connection);
    else await finishConnection(engine);
    engine.enter("paused");
    await engine.segments.saveAll();
  };
  try {
    await engine.run(pause);
  } catch (error) {
    if (isPausing(engine) && !engine.isStopping) interruptRecording(engine, "recording_interrupted");
    throw error;
  }
}

/** A wait may have changed it, which the compiler doesn't know. */
const isPausing = ({ lifecycle }: Engine): boolean => lifecycle === "pausing";

export async function resumeRecording(engine: Engine): Promise<void> {
  await engine.backgroundDone();
  const isHeld = engine.lifecycle === "paused" || engine.lifecycle === "interrupted";
  if (!isHeld || engine.isSuspended || engine.operation || engine.isStopping) return;
  const kept = engine.pauseWindow?.connection;
  const isUsable = kept?.client.open && kept.token === engine.token && engine.capture?.isActive();

  const goOn = async () => {
    if (!kept || !isUsable) {
      await closePauseWindow(engine);
      engine.enter("connecting");
      await engine.segments.saveAll();
      await openRecognitionStream(engine);
      return;
    }
    const { token } = engine;
    endPauseWindow(engine);
    engine.enter("connecting");
    await engine.segments.saveAll();
    await engine.lease.post("recording");
    engine.assertCurrent(token);
    attachPcmCapture(engine, kept);
    engine.enter("recording");
  };
  try {
    await engine.run(goOn);
  } catch (error) {
    if (!engine.isStopping) interruptRecording(engine, "recording_interrupted");
    throw error;
  }
}
