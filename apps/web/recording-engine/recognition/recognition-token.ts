export type { InterimDraft, TranslationDraft } from "../../transcript/lines";

const TRANSLATION_STATUSES = ["none", "original", "translation"] as const;

/** A piece of what the speech service understood, often part of a word with the blank before it. */
export interface RecognitionToken {
  text: string;
  /** The service repeats a token that isn't final until it is. */
  is_final: boolean;
  speaker?: string;
  language?: string;
  /** Of a translation: the language that was spoken. */
  source_language?: string;
  translation_status?: (typeof TRANSLATION_STATUSES)[number];
  /** On the clock of the audio that the connection was sent. */
  start_ms?: number;
  end_ms?: number;
}

/** Milliseconds of speech by two-letter language code. */
export type LanguageDurations = Record<string, number>;

/** A stretch of speech that is shown and saved as one. */
export interface Utterance {
  text: string;
  translated: string | null;
  /** "" when unknown. */
  speaker: string;
  /** On the connection's audio clock; null when the service's times contradict each other. */
  tStartMs: number | null;
  tEndMs: number | null;
  sourceLanguageDurations?: LanguageDurations;
}

/** Stands among the tokens for the end of a stretch of speech or of a stream; nobody said it. */
export const isMarker = (text: unknown): boolean => text === "<end>" || text === "<fin>";

/** Null for what can't be used. */
export function readToken(value: unknown): RecognitionToken | null {
  const raw = (value ?? {}) as Record<keyof RecognitionToken, unknown>;
  const status = raw.translation_status as RecognitionToken["translation_status"];
  if (typeof raw.text !== "string" || (status != null && !TRANSLATION_STATUSES.includes(status))) return null;
  const text = (field: unknown) => (typeof field === "string" ? field : undefined);
  return {
    text: raw.text,
    is_final: raw.is_final === true,
    speaker: text(raw.speaker),
    language: text(raw.language),
    source_language: text(raw.source_language),
    translation_status: status ?? undefined,
    start_ms: raw.start_ms as number | undefined,
    end_ms: raw.end_ms as number | undefined,
  };
}
