import { inBackground } from "../continuity/in-background";
import { renewRecognition } from "../continuity/renew-recognition";
import type { Engine } from "../engine";
import type { ReconfigurationPatch } from "../live-recording";
import { checkTranslation } from "./check-translation";

/** Changes languages or background while the recording runs: a new connection takes over between two sentences. */
export async function reconfigure(engine: Engine, patch: ReconfigurationPatch): Promise<void> {
  const { client, settings } = engine;
  await checkTranslation(client, settings.translationAfter(patch), settings.isTranslating);
  settings.change(patch);
  await applySettings(engine);
}

/** Where nothing is being said, the next connection brings the change. */
export async function applySettings(engine: Engine): Promise<void> {
  const { pauseWindow, phase, quiet, savedSound, settings } = engine;
  savedSound.note({ recognition: settings.choices });
  await phase.backgroundDone();
  if (phase.is("paused")) await pauseWindow.close();
  if (!phase.isUndisturbed) return;
  await inBackground(engine, async () => {
    const { signal } = phase;
    const isQuiet = await quiet.next(signal);
    signal.throwIfAborted();
    await renewRecognition(engine, { keep: false, relisten: !isQuiet });
  });
}
