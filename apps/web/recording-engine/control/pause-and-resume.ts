import { interruptRecording } from "../continuity/interrupt-recording";
import type { Engine } from "../engine";
import { isRefusal } from "../session/failures";
import { openRecording } from "./open-recording";

export async function pauseRecording(engine: Engine): Promise<void> {
  const { phase } = engine;
  await phase.backgroundDone();
  if (!phase.isUndisturbed) return;
  try {
    await phase.run("pausing", () => pause(engine));
  } catch (error) {
    // Whoever has stopped it meanwhile sees to the rest.
    if (phase.isOver) return;
    if (phase.is("pausing")) interruptRecording(engine, "recording_interrupted");
    throw error;
  }
}

async function pause(engine: Engine): Promise<void> {
  const { lease, pauseWindow, phase, route, segments, sources, tap } = engine;
  const { signal } = phase;
  tap.close();
  await sources.restMicrophone();
  await route.drain();
  await lease.post("pause").catch(throwRefusal);
  signal.throwIfAborted();
  lease.assertHeld();
  if (route.isOpen) pauseWindow.open();
  else await route.finish();
  signal.throwIfAborted();
  phase.enter("paused");
  await segments.saveAll();
}

/** A lost answer is no reason to do without the pause: the next heartbeat tells whether the recording is still ours. */
function throwRefusal(error: unknown): void {
  if (isRefusal(error)) throw error;
}

export async function resumeRecording(engine: Engine): Promise<void> {
  const { phase } = engine;
  const isHeld = () => phase.is("paused", "interrupted");
  if (isHeld()) await phase.workDone();
  if (!isHeld()) return;
  try {
    await phase.run("connecting", () => resume(engine));
  } catch (error) {
    interruptRecording(engine, "recording_interrupted");
    throw error;
  }
}

async function resume(engine: Engine): Promise<void> {
  const { events, lease, pauseWindow, phase, route, segments, sources, tap } = engine;
  const { signal } = phase;
  // First of all: whoever has pressed the button goes on speaking.
  await sources.wakeMicrophone();
  signal.throwIfAborted();
  if (pauseWindow.end() && route.isOpen && sources.stream) {
    tap.open();
    phase.enter("recording");
    // The sound is kept until the service answers.
    await lease.post("recording").catch(events.connectionLost);
    return;
  }
  tap.listenAhead();
  await route.finish();
  await segments.saveAll().catch(() => {});
  signal.throwIfAborted();
  await openRecording(engine);
}
