import { isMarker, type RecognitionToken } from "../recognition/recognition-token";
import { SpeechClock } from "../recognition/speech-clock";
import { tokenTime } from "../recognition/utterance-rules";

const STALL_MS = 20_000;
const UNTRANSLATED_MS = 30_000;

/** Notices when the speech service stops keeping up with the audio, or stops translating. */
export class RecognitionStallMonitor {
  stalled = false;
  everProgressed = false;
  untranslated = false;
  readonly #translating: boolean;
  #finalized: number | null = null;
  #advancedAt = 0;
  #clock = new SpeechClock();
  /** Where the clock stood at the last translation. */
  #translatedMs = 0;

  constructor(translating: boolean) {
    this.#translating = translating;
  }

  /** Answers whether speech has gone without a translation for too long. */
  add(token: RecognitionToken): boolean {
    if (!this.#translating || !token.is_final || !token.text || isMarker(token.text))
      return this.untranslated;
    if (token.translation_status === "translation") {
      this.#translatedMs = this.#clock.ms;
      this.untranslated = false;
    } else if (token.translation_status === "original" && tokenTime(token)) {
      this.#clock.add(token);
      this.untranslated = this.#clock.ms - this.#translatedMs >= UNTRANSLATED_MS;
    }
    return this.untranslated;
  }

  /** Answers whether audio keeps arriving there while nothing is finished. */
  progress(nowMs: number, deliveredMs: number, finalizedMs: number | null): boolean {
    if (finalizedMs !== null && finalizedMs >= 0 && finalizedMs > (this.#finalized ?? -1)) {
      this.#finalized = finalizedMs;
      this.#advancedAt = nowMs;
      if (finalizedMs >= STALL_MS) this.everProgressed = true;
    }
    this.stalled =
      this.#finalized !== null &&
      nowMs - this.#advancedAt >= STALL_MS &&
      deliveredMs - this.#finalized >= STALL_MS;
    return this.stalled;
  }
}
