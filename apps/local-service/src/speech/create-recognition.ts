import { AUDIO_BYTES_PER_MS } from "../store/records/recordings";
import { wordPieces } from "./word-pieces";

export interface SpokenSentence {
  speaker: string;
  language: string;
  text: string;
  /** Null when nobody asked for a translation, or the sentence is in the target language already. */
  translation: { language: string; text: string } | null;
  /** Speech it takes to say it. */
  ms: number;
}

export interface Token {
  text: string;
  is_final: boolean;
  speaker: string;
  language: string;
  translation_status: "none" | "original" | "translation";
  source_language?: string;
  start_ms?: number;
  end_ms?: number;
}

export interface RecognitionResult {
  tokens: Token[];
  /** Audio that will get no further tokens; grows in silence too. */
  final_audio_proc_ms: number;
}

const STEP_MS = 300;
/** Loudness above which somebody speaks, out of 32,768. */
const SPEECH_LEVEL = 300;
/** Who pauses this long has finished the sentence. */
const PAUSE_MS = 900;

const loudness = (step: Buffer): number => {
  let sum = 0;
  for (let at = 0; at + 1 < step.length; at += 2) sum += step.readInt16LE(at) ** 2;
  return Math.sqrt(sum / (step.length / 2));
};

interface Begun {
  sentence: SpokenSentence;
  start: number;
  spoken: number;
  silent: number;
}

/**
 * Pretends to recognise speech: real audio decides when somebody speaks and for how long, prepared sentences tell what
 * is said, or null as long as the beginning can't be made out. Time is the audio's own, so that held audio may come
 * faster than it was spoken. With a `speed` people say as much more in the same time.
 */
export function createRecognition(
  nextSentence: (beginning: Buffer) => SpokenSentence | null,
  { speed = 1 }: { speed?: number } = {},
) {
  const stepBytes = Math.ceil(STEP_MS / speed) * AUDIO_BYTES_PER_MS;
  let rest: Buffer = Buffer.alloc(0);
  let heard = 0;
  let begun: Begun | null = null;

  const tokens = ({ sentence, start, silent }: Begun, share: number, is_final: boolean): Token[] => {
    const { speaker, language, translation } = sentence;
    const pieces = wordPieces(sentence.text);
    const shown = pieces.slice(0, Math.max(1, Math.ceil(pieces.length * share)));
    const pace = (heard - silent - start) / shown.length;
    const original = shown.map(
      (text, index): Token => ({
        text,
        is_final,
        speaker,
        language,
        translation_status: translation ? "original" : "none",
        start_ms: Math.round(start + index * pace),
        end_ms: Math.round(start + (index + 1) * pace),
      }),
    );
    if (!translation) return original;
    // A translation can only begin once the sense of the sentence shows.
    const translated = wordPieces(translation.text);
    const following = translated.slice(0, Math.ceil(translated.length * Math.max(0, share * 2 - 1)));
    return original.concat(
      following.map((text) => ({
        text,
        is_final,
        speaker,
        language: translation.language,
        source_language: language,
        translation_status: "translation",
      })),
    );
  };

  const finishSentence = (): Token[] => {
    const finished = begun ? tokens(begun, 1, true) : [];
    begun = null;
    return finished;
  };

  const listen = (step: Buffer): RecognitionResult => {
    const ms = step.length / AUDIO_BYTES_PER_MS;
    const speaking = loudness(step) > SPEECH_LEVEL;
    if (speaking && !begun) {
      const sentence = nextSentence(step);
      begun = sentence && { sentence, start: heard, spoken: 0, silent: 0 };
    }
    heard += ms;
    if (!begun) return { tokens: [], final_audio_proc_ms: Math.floor(heard) };

    begun.spoken += speaking ? ms * speed : 0;
    begun.silent = speaking ? 0 : begun.silent + ms;
    if (begun.spoken >= begun.sentence.ms || begun.silent >= PAUSE_MS) {
      return { tokens: finishSentence(), final_audio_proc_ms: Math.floor(heard) };
    }
    const share = begun.spoken / begun.sentence.ms;
    return { tokens: tokens(begun, share, false), final_audio_proc_ms: Math.floor(begun.start) };
  };

  return {
    hear(audio: Buffer): RecognitionResult[] {
      rest = Buffer.concat([rest, audio]);
      const results: RecognitionResult[] = [];
      while (rest.length >= stepBytes) {
        results.push(listen(rest.subarray(0, stepBytes)));
        rest = rest.subarray(stepBytes);
      }
      return results;
    },
    /** What was still open when the audio ended. */
    finish(): RecognitionResult {
      heard += rest.length / AUDIO_BYTES_PER_MS;
      rest = Buffer.alloc(0);
      return { tokens: finishSentence(), final_audio_proc_ms: Math.floor(heard) };
    },
  };
}
