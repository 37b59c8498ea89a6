import { getNewSessionContext } from "@rurove/api-client/resources/sessions";
import { translationSettingsProblem } from "../../languages/translation-setting";
import { quietMoment } from "../continuity/quiet-moment";
import { renewRecognition } from "../continuity/renew-recognition";
import type { ReconfigurationPatch } from "../live-recording";
import { type Engine, effectiveTranslation } from "../session/engine";
import { closePauseWindow } from "./pause-window";

/** Changes languages or background while the recording runs: a new connection takes over between two sentences. */
export async function reconfigure(engine: Engine, patch: ReconfigurationPatch): Promise<void> {
  const { client, options } = engine;
  engine.isReconfiguring = true;
  try {
    const translation = effectiveTranslation({ ...options, ...patch });
    const problem = translationSettingsProblem(translation);
    if (problem) throw new Error(problem);
    if (translation.mode !== "off" && engine.translation.mode === "off") {
      const { capabilities } = await getNewSessionContext(client);
      if (capabilities.translation !== true) throw new Error("translation_unavailable");
    }
    Object.assign(options, patch);
    if (engine.isTranslationRevoked) options.translationEnabled = false;
    engine.translation = effectiveTranslation(options);
    await applyReconfiguration(engine);
  } finally {
    engine.isReconfiguring = false;
  }
}

/** Where nothing is being said, the next connection brings the change. */
export async function applyReconfiguration(engine: Engine): Promise<void> {
  await engine.backgroundDone();
  if (engine.isStopping || engine.operation) return;
  if (engine.lifecycle === "paused") await closePauseWindow(engine);
  if (engine.lifecycle !== "recording") return;
  try {
    await engine.run(async () => {
      const isQuiet = await quietMoment(engine);
      await renewRecognition(engine, { keep: false, relisten: !isQuiet });
    }, true);
  } catch {
    // The sound is kept until there is a connection, and that one brings the change.
    engine.events.connectionLost();
  }
}
