import type { RecognitionToken } from "./recognition-token";
import { tokenTime } from "./utterance-rules";

/** A shorter pause belongs to the speech around it. */
const PAUSE_MS = 1000;

/** Counts how long people have spoken: overlaps once, and longer pauses not at all. */
export class SpeechClock {
  ms = 0;
  /** Where the speech counted so far ends; null before any. */
  spokenUntil: number | null = null;

  /** False when the token's times can't be used. */
  add(token: RecognitionToken): boolean {
    const time = tokenTime(token);
    if (!time) return false;
    const { start, end } = time;
    const isNew = this.spokenUntil === null || start > this.spokenUntil + PAUSE_MS;
    this.ms += isNew ? end - start : Math.max(0, end - (this.spokenUntil as number));
    this.spokenUntil = Math.max(this.spokenUntil ?? 0, end);
    return true;
  }
}
