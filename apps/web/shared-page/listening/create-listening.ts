import type { LiveDraft } from "@rurove/api-client/resources/live-draft";
import type { TranscriptSearchMatch } from "@rurove/api-client/resources/transcript";
import { createReadAloudTracker, type ReadItem } from "./create-read-aloud-tracker";
import { isWanted, type ListenLanguage, translationLanguage } from "./listen-language";

/** What a listener sees of a running meeting; a new record whenever something in it has changed */
export interface ShownWords {
  /** In order */
  segments: readonly TranscriptSearchMatch[];
  draft: LiveDraft | null;
  /** Everything that was said before is here. */
  isComplete: boolean;
}

interface Final {
  /** Null until it is saved */
  id: string | null;
  original: string;
  translation: string | null;
}

/** From what is on the page to what is to be read of it, beginning with what comes after this moment. */
export function createListening(wanted: ListenLanguage, atFirst: ShownWords) {
  const finals = new Map<number, Final>();
  let begun: { after: number; tracker: ReturnType<typeof createReadAloudTracker> } | null = null;
  let last: ShownWords | null = null;

  const itemOf = (original: string, text: string | null, seq?: number): ReadItem[] => {
    const language = translationLanguage(original, text);
    return text !== null && language !== null && isWanted(wanted, language) ? [{ text, language, seq }] : [];
  };
  const draftsOf = ({ draft }: ShownWords): ReadItem[] =>
    draft?.translation.flatMap(({ source, translated }) => itemOf(source, translated)) ?? [];

  const begin = (shown: ShownWords) => {
    const numbers = [...shown.segments.slice(-1), ...(shown.draft?.tail ?? [])].map(({ seq }) => seq);
    return { after: Math.max(-1, ...numbers), tracker: createReadAloudTracker(draftsOf(shown)) };
  };
  if (atFirst.isComplete) begun = begin(atFirst);

  /** Those that are new, or read otherwise than before */
  function changedFinals({ segments, draft }: ShownWords, after: number): ReadItem[] {
    const isShownBefore = ({ seq }: { seq: number }) => seq <= after;
    // Drafts change several times a second, the thousands of sentences before them don't.
    const first = segments === last?.segments ? segments.length : segments.findLastIndex(isShownBefore) + 1;
    const saved = segments.slice(first).map((segment) => ({ ...segment, id: segment.id as string | null }));
    const unsaved = (draft?.tail ?? [])
      .filter((line) => !isShownBefore(line) && !finals.get(line.seq)?.id)
      .map((line) => ({ ...line, id: null }));
    const changed = new Set<number>();
    for (const { id, seq, text_original: original, text_translation: translation } of [
      ...unsaved,
      ...saved,
    ]) {
      const before = finals.get(seq);
      finals.set(seq, { id, original, translation });
      if (before?.original !== original || before.translation !== translation) changed.add(seq);
    }
    return [...changed]
      .sort((one, other) => one - other)
      .flatMap((seq) => {
        const { original, translation } = finals.get(seq) as Final;
        return itemOf(original, translation, seq);
      });
  }

  return {
    /** What is to be read now. Ask several times a second: drafts are read when they have stood still. */
    next(shown: ShownWords, now: number): ReadItem[] {
      if (!begun) {
        if (!shown.isComplete) return [];
        begun = begin(shown);
      }
      const { after, tracker } = begun;
      const news = shown === last ? [] : tracker.finals(changedFinals(shown, after));
      last = shown;
      return [...news, ...tracker.drafts(draftsOf(shown), now)];
    },
    /** The saved sentence that something belongs to */
    idOf: ({ seq }: ReadItem): string | null => (seq === undefined ? null : (finals.get(seq)?.id ?? null)),
  };
}
