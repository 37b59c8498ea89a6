import type { Engine } from "../session/engine";

/** The service translates no more for this recording, whatever is chosen later. */
export function revokeTranslation(engine: Engine): void {
  if (engine.isTranslationRevoked) return;
  engine.isTranslationRevoked = true;
  engine.options.translationEnabled = false;
  engine.translation = { mode: "off" };
  engine.segments.dropTranslations();
  engine.clearDrafts();
  engine.handlers.onTranslationRevoked?.();
}
