import { giveUpRecording } from "../continuity/give-up-recording";
import { interruptRecording } from "../continuity/interrupt-recording";
import type { Engine } from "../engine";
import { isRefusal } from "../session/failures";

/** So long the live connection may take what was said before. After that another one gets it. */
const LAST_WORDS_MS = 5000;

/** Needs nobody's consent: whatever the network does, from now on nobody listens. */
export async function pauseRecording(engine: Engine): Promise<void> {
  const { phase } = engine;
  if (!phase.is("recording", "preparing", "switching", "reconnecting")) return;
  const isConnected = !phase.is("reconnecting");
  try {
    await phase.run("pausing", () => pause(engine, isConnected));
  } catch (error) {
    // Who has stopped or interrupted it meanwhile sees to the rest.
    if (!phase.is("pausing")) return;
    interruptRecording(engine, "recording_interrupted");
    throw error;
  }
}

async function pause(engine: Engine, isConnected: boolean): Promise<void> {
  const { lease, pauseWindow, phase, route, segments, session, settings, sources, tap } = engine;
  const { signal } = phase;
  tap.close();
  session.pause();
  await sources.restMicrophone();
  signal.throwIfAborted();
  const isSent = isConnected && (await isDrained(engine));
  if (!isSent && !route.giveUp()) segments.markIncomplete();
  signal.throwIfAborted();
  // A lost answer changes nothing: who resumes finds out whether the recording is still ours.
  lease.post("pause").catch((error: unknown) => {
    if (isRefusal(error) && phase.is("pausing", "paused"))
      giveUpRecording(engine, "recording_interrupted", error);
  });
  if (route.isOpen && route.live?.settingsVersion === settings.version) pauseWindow.open();
  else void route.finish();
  phase.enter("paused");
  segments.flushQuietly();
}

/** Whether everything that was said has gone out. */
async function isDrained({ route }: Engine): Promise<boolean> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const tooLate = new Promise<false>((resolve) => {
    timer = setTimeout(resolve, LAST_WORDS_MS, false);
  });
  const isDone = await Promise.race([route.drain().then(() => true as const), tooLate]);
  clearTimeout(timer);
  return isDone;
}
