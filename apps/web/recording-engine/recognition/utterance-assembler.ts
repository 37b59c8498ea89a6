import type { InterimDraft, LanguageDurations, RecognitionToken, Utterance } from "./recognition-token";
import {
  addLanguageDuration,
  endsWithNumberMarker,
  isLongSplit,
  isUtteranceComplete,
  splitSentences,
} from "./utterance-rules";
import { extendTiming, noTiming, utteranceTimes } from "./utterance-timing";

/** Makes utterances of final tokens where nothing is translated: a sentence, or what was said in half a minute. */
export class UtteranceAssembler {
  readonly #emit: (utterance: Utterance) => void;
  #text = "";
  #speaker = "";
  #timing = noTiming();
  #durations: LanguageDurations = {};

  constructor(emit: (utterance: Utterance) => void) {
    this.#emit = emit;
  }

  /** Takes a final token. */
  add(token: RecognitionToken): void {
    const { speaker = "" } = token;
    if (speaker !== this.#speaker && this.#text.trim()) this.commit();
    this.#speaker = speaker;
    const pieces = splitSentences(token.text);
    const isSplit = pieces.length > 1;
    for (const [index, piece] of pieces.entries()) {
      const { start, end } = this.#timing;
      if (
        this.#text &&
        (endsWithNumberMarker(this.#text, piece) || isLongSplit(this.#text, piece, start, end))
      )
        this.commit();
      this.#text += piece;
      if (index === 0 || !isSplit) addLanguageDuration(this.#durations, token);
      extendTiming(this.#timing, token, isSplit);
      if (isUtteranceComplete(this.#text, this.#timing.start, this.#timing.end)) this.commit();
    }
  }

  /** What `commit` would emit. */
  get waiting(): Utterance[] {
    const text = this.#text.trim();
    if (!text) return [];
    const utterance: Utterance = {
      text,
      translated: null,
      speaker: this.#speaker,
      ...utteranceTimes(this.#timing),
      ...(Object.keys(this.#durations).length > 0 && { sourceLanguageDurations: this.#durations }),
    };
    return [utterance];
  }

  /** Emits what there is, whether or not it is complete. */
  commit(): void {
    const { waiting } = this;
    this.#text = "";
    this.#timing = noTiming();
    this.#durations = {};
    for (const utterance of waiting) this.#emit(utterance);
  }

  /** What the live view shows below the last utterance: the one that is being built, and what isn't final yet. */
  draftsWith(tokens: readonly RecognitionToken[]): InterimDraft[] {
    const drafts: InterimDraft[] = this.#text ? [{ text: this.#text, speaker: this.#speaker }] : [];
    for (const { text, speaker = "" } of tokens) {
      const last = drafts.at(-1);
      if (last?.speaker === speaker) last.text += text;
      else drafts.push({ text, speaker });
    }
    return drafts;
  }
}
