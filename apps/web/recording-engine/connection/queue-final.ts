import { SPEAKER_UNKNOWN } from "@rurove/api-client/resources/transcript";
import type { LiveFinal } from "../live-recording";
import type { Utterance } from "../recognition/recognition-token";
import type { Engine } from "../session/engine";
import type { WaitingSegment } from "../session/transcript-segments";

/** As the service stores it. */
export const toSegment = (engine: Engine, said: Utterance): WaitingSegment => ({
  speaker_key: said.speaker.trim() ? said.speaker : SPEAKER_UNKNOWN,
  t_start_ms: said.tStartMs,
  t_end_ms: said.tEndMs,
  text_ja: said.text,
  text_translated: engine.isTranslationRevoked ? null : said.translated,
  source_language_durations: said.sourceLanguageDurations ?? null,
});

/** Shows a sentence and sees to it that the service gets it, under the same number. */
export function queueFinal(engine: Engine, final: LiveFinal, draftId?: string): void {
  engine.handlers.onFinal(final, draftId);
  engine.segments.add({ ...toSegment(engine, final), seq: final.seq }, final.backfilled);
}
