import { attachPcmCapture, detachPcmTap, listenAhead } from "../connection/capture-tap";
import { openPatiently, withMicrophone } from "../connection/open-recognition-stream";
import type { Engine } from "../session/engine";
import { isRefusal } from "../session/failures";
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
    await engine.capture?.restMicrophone();
    await drainQueuedAudio(engine);
    await engine.lease.post("pause").catch(throwRefusal);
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

/** A lost answer is no reason to do without the pause: the next heartbeat tells whether the recording is still ours. */
function throwRefusal(error: unknown): void {
  if (isRefusal(error)) throw error;
}

/** A wait may have changed it, which the compiler doesn't know. */
const isPausing = ({ lifecycle }: Engine): boolean => lifecycle === "pausing";

export async function resumeRecording(engine: Engine): Promise<void> {
  await engine.backgroundDone();
  // It may have been interrupted while it reconnected, which takes its time to notice.
  if (engine.lifecycle === "interrupted") await engine.operation?.done.catch(() => {});
  const isHeld = engine.lifecycle === "paused" || engine.lifecycle === "interrupted";
  if (!isHeld || engine.isSuspended || engine.operation || engine.isStopping) return;
  let isAccepted = true;

  const goOn = async () => {
    // From now on the microphone may be open.
    engine.enter("connecting");
    // First of all: whoever has pressed the button goes on speaking.
    const { capture } = engine;
    if (capture) await withMicrophone(engine, capture, capture.wakeMicrophone);
    const kept = engine.pauseWindow?.connection;
    if (!kept?.client.open || kept.token !== engine.token || !capture?.isActive()) {
      listenAhead(engine);
      await closePauseWindow(engine);
      await engine.segments.saveAll().catch(() => {});
      await openPatiently(engine);
      return;
    }
    endPauseWindow(engine);
    attachPcmCapture(engine, kept);
    engine.enter("recording");
    isAccepted = await engine.lease.post("recording").then(
      () => true,
      () => false,
    );
  };
  try {
    await engine.run(goOn);
    // The sound is kept until the service answers.
    if (!isAccepted) engine.events.connectionLost();
  } catch (error) {
    if (!engine.isStopping) interruptRecording(engine, "recording_interrupted");
    throw error;
  }
}
