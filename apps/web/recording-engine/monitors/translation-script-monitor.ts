import type { RecognitionTranslation } from "../recognition/recognition-config";
import { detectScript, scriptsForLanguage } from "./detect-script";
import type { MonitorState } from "./punctuation-monitor";

const JUDGED = 5;
const MIN_WRONG = 3;
const MAX_WRONG_HEALTHY = 1;
const MIN_SOURCE_CHARACTERS = 5;

/** Notices when translations come back in the wrong script, mostly because the speech was only repeated. */
export class TranslationScriptMonitor {
  state: MonitorState = "filling";
  everHealthy = false;
  readonly #translation: RecognitionTranslation | undefined;
  /** Whether each of the last translations was in a wrong script. */
  #judged: boolean[] = [];

  constructor(translation: RecognitionTranslation | undefined) {
    this.#translation = translation;
  }

  add(final: { source: string; translated: string | null; language: string | undefined }): MonitorState {
    const target = this.targetOf(final.language);
    const translated = final.translated?.trim();
    if (!target || !translated || [...final.source.trim()].length < MIN_SOURCE_CHARACTERS) return this.state;
    const script = detectScript(translated);
    // Names and numbers of any language may be in Latin letters.
    const isWrong = script !== "latin" && script !== "none" && !scriptsForLanguage(target).includes(script);
    this.#judged = [...this.#judged, isWrong].slice(-JUDGED);
    if (this.#judged.length < JUDGED) return this.state;
    const wrong = this.#judged.filter(Boolean).length;
    if (wrong <= MAX_WRONG_HEALTHY) this.everHealthy = true;
    this.state = wrong >= MIN_WRONG ? "degraded" : "healthy";
    return this.state;
  }

  /** The language that speech in the given one is translated into. */
  targetOf(language: string | undefined): string | undefined {
    const translation = this.#translation;
    if (!translation || !language) return undefined;
    if (translation.type === "one_way")
      return translation.target_language === language ? undefined : translation.target_language;
    if (language === translation.language_a) return translation.language_b;
    return language === translation.language_b ? translation.language_a : undefined;
  }
}
