import { isMarker, type RecognitionToken } from "../recognition/recognition-token";
import { SpeechClock } from "../recognition/speech-clock";

const WINDOW_MS = 30_000;
const MIN_CHARACTERS = 130;
const MAX_MARKS_DEGRADED = 1;

/** A period or comma before a digit belongs to a number. */
const MARK = /[!?。！？，、;；:：]|[.,](?![0-9０-９])/g;

interface Entry {
  at: number;
  characters: number;
  marks: number;
}

export type MonitorState = "filling" | "healthy" | "degraded";

/** Notices when the speech service stops writing punctuation: then no sentence ends, and everything runs together. */
export class PunctuationMonitor {
  state: MonitorState = "filling";
  everPunctuated = false;
  readonly #clock = new SpeechClock();
  #window: Entry[] = [];
  /** The last token ended with a period or a comma, and the next may show that it belongs to a number. */
  #hasOpenMark = false;

  /** Up to where the connection has understood the audio. */
  get lastEndMs(): number | null {
    return this.#clock.spokenUntil;
  }

  add(token: RecognitionToken): MonitorState {
    const { text } = token;
    if (!token.is_final || !text || token.translation_status === "translation" || isMarker(text))
      return this.state;
    const previous = this.#window.at(-1);
    if (this.#hasOpenMark && previous && /^[0-9０-９]/.test(text)) previous.marks -= 1;
    this.#hasOpenMark = /[.,]$/.test(text);
    this.#clock.add(token);
    this.#window.push({
      at: this.#clock.ms,
      characters: [...text].length,
      marks: text.match(MARK)?.length ?? 0,
    });
    this.#window = this.#window.filter(({ at }) => at > this.#clock.ms - WINDOW_MS);
    if (this.#clock.ms >= WINDOW_MS) this.#judge();
    return this.state;
  }

  #judge(): void {
    let characters = 0;
    let marks = 0;
    for (const entry of this.#window) {
      characters += entry.characters;
      marks += entry.marks;
    }
    if (marks - Number(this.#hasOpenMark) > MAX_MARKS_DEGRADED) this.everPunctuated = true;
    this.state = marks <= MAX_MARKS_DEGRADED && characters >= MIN_CHARACTERS ? "degraded" : "healthy";
  }
}
