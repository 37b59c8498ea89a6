import type { LiveFinal } from "../live-recording";
import type { Engine } from "../session/engine";

const NO_SPEAKER = "speaker_unknown";

/** Shows a sentence and sees to it that the service gets it, under the same number. */
export function queueFinal(engine: Engine, final: LiveFinal, draftId?: string): void {
  engine.handlers.onFinal(final, draftId);
  engine.segments.add(
    {
      speaker_key: final.speaker.trim() ? final.speaker : NO_SPEAKER,
      seq: final.seq,
      t_start_ms: final.tStartMs,
      t_end_ms: final.tEndMs,
      text_ja: final.text,
      text_translated: engine.isTranslationRevoked ? null : final.translated,
      source_language_durations: final.sourceLanguageDurations ?? null,
    },
    final.backfilled,
  );
}
