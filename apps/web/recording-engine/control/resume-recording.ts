import { interruptRecording } from "../continuity/interrupt-recording";
import type { Engine } from "../engine";
import { HEARD_MS, HOLD_MS } from "../pcm/pcm-frame-queue";
import { isPassing } from "../session/failures";
import { withinTime } from "../session/within-time";
import { beginWith, openLiveConnection } from "./open-recording";

/** After that it goes on without a connection, and looks for one meanwhile. */
const CONNECTING_MS = 3000;

export async function resumeRecording(engine: Engine): Promise<void> {
  const { phase } = engine;
  const isHeld = () => phase.is("paused", "interrupted");
  if (isHeld()) await phase.workDone();
  if (!isHeld()) return;
  // Only a pause goes on asking for the service.
  const isOutOfReach = phase.is("paused") && engine.lease.hasLapsed();
  try {
    await phase.run("connecting", () => resume(engine, isOutOfReach));
  } catch (error) {
    interruptRecording(engine, "recording_interrupted");
    throw error;
  }
}

async function resume(engine: Engine, isOutOfReach: boolean): Promise<void> {
  const { events, lease, pauseWindow, phase, route, settings, sources, tap } = engine;
  const { signal } = phase;
  // First of all: whoever has pressed the button goes on speaking.
  await sources.wakeMicrophone();
  signal.throwIfAborted();
  const isKept = pauseWindow.end() && route.isOpen && route.live?.settingsVersion === settings.version;
  if (isKept && sources.stream) {
    tap.open();
    phase.enter("recording");
    // The sound is kept until the service answers, and whoever wants to pause again needn't wait for that.
    lease.post("recording").catch(events.connectionLost);
    return;
  }
  await sources.open(tap.listenAhead);
  signal.throwIfAborted();
  // Nobody is kept from the next pause by a wait for nothing.
  if (isOutOfReach) return beginWithoutConnection(engine);
  try {
    const connect = (tooLate: AbortSignal) => connectAnew(engine, AbortSignal.any([signal, tooLate]));
    beginWith(engine, await withinTime(connect, CONNECTING_MS, "recognition_interrupted"));
  } catch (error) {
    if (signal.aborted || !isPassing(error)) throw error;
    beginWithoutConnection(engine);
  }
}

/** Once everything from before is said and saved. */
async function connectAnew(engine: Engine, signal: AbortSignal) {
  const { route, segments } = engine;
  await route.finish();
  await segments.saveAll().catch(() => {});
  return openLiveConnection(engine, signal);
}

/** The same as when it is lost: what is said is held until there is one. */
function beginWithoutConnection({ events, phase, queue, route, segments, tap }: Engine): void {
  if (!route.giveUp()) segments.markIncomplete();
  queue.clear();
  queue.hold(HOLD_MS, HEARD_MS);
  tap.open();
  phase.enter("recording");
  events.connectionLost();
}
