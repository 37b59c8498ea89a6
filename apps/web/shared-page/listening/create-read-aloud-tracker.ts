import type { SpokenLanguage } from "./listen-language";
import { clauseEnds, repeatedLength, withoutSpaces, wordsIn } from "./spoken-text";

/** A clause that hasn't changed for this long will hardly change any more. */
const CLAUSE_STANDS_MS = 300;
/** The same for a draft without an end. */
const DRAFT_STANDS_MS = 1000;
const RECENT_FINALS = 4;

/** A translation, or a piece of one that is to be read now */
export interface ReadItem {
  text: string;
  language: SpokenLanguage;
  /** The number of the final that it belongs to; drafts have none. */
  seq?: number;
}

/** Something that is only acted on once it has stood still */
function createStillness() {
  let text = "";
  let since = 0;
  return (next: string, now: number): number => {
    if (next !== text) {
      text = next;
      since = now;
    }
    return now - since;
  };
}

/**
 * Tells what is still to be read of translations that grow, change and come again: first as drafts, then as finals.
 * `shown` are the drafts of the moment at which it begins; they count as read.
 */
export function createReadAloudTracker(shown: readonly ReadItem[]) {
  /** How many letters of each final were read */
  const readOf = new Map<number, number>();
  let newest = Number.NEGATIVE_INFINITY;
  /** What was read of drafts, and no final has repeated yet */
  let draftRead = shown.map(({ text }) => withoutSpaces(text)).join("");
  let recent: { seq: number; letters: string }[] = [];
  const draftStill = createStillness();
  const clauseStill = createStillness();

  /** How much of a final was read while it was a draft; that much of the drafts is done with. */
  function takeFromDrafts(letters: string): { read: number; isLoose: boolean } {
    const take = (length: number) => {
      draftRead = draftRead.slice(length);
    };
    if (draftRead.startsWith(letters)) {
      take(letters.length);
      return { read: letters.length, isLoose: false };
    }
    if (letters.startsWith(draftRead)) {
      const read = draftRead.length;
      take(read);
      return { read, isLoose: false };
    }
    const whole = repeatedLength(letters, draftRead);
    if (whole !== null) {
      take(whole);
      return { read: letters.length, isLoose: false };
    }
    const beginning = repeatedLength(draftRead, letters);
    if (beginning === null) return { read: 0, isLoose: false };
    take(draftRead.length);
    return { read: beginning, isLoose: true };
  }

  function readFinal({ text, language, seq = 0 }: ReadItem): ReadItem[] {
    const letters = withoutSpaces(text);
    let from = readOf.get(seq);
    let skipsBrokenWord = false;
    if (from === undefined) {
      const before = seq > newest && draftRead !== "" ? takeFromDrafts(letters) : null;
      from = before?.read ?? 0;
      skipsBrokenWord = before?.isLoose ?? false;
      newest = Math.max(newest, seq);
    }
    readOf.set(seq, Math.max(from, letters.length));
    recent = [...recent.filter((one) => one.seq !== seq), { seq, letters }]
      .sort((one, other) => one.seq - other.seq)
      .slice(-RECENT_FINALS);
    const words = wordsIn(text, { from, to: letters.length, skipsBrokenWord });
    return words ? [{ text: words, language, seq }] : [];
  }

  return {
    /** Finals that are new or have changed, in order */
    finals: (items: readonly ReadItem[]): ReadItem[] => items.flatMap(readFinal),

    /** All drafts of this moment. Ask again and again: what counts is how long they have stood still. */
    drafts(items: readonly ReadItem[], now: number): ReadItem[] {
      let length = 0;
      const kept = items.flatMap((item) => {
        const letters = withoutSpaces(item.text);
        if (letters === "" || recent.some((final) => final.letters.includes(letters))) return [];
        const start = length;
        length += letters.length;
        return { item, letters, start };
      });
      const all = kept.map(({ letters }) => letters).join("");
      const stillMs = draftStill(all, now);
      if (all === "") return [];

      const isGrown = all.startsWith(draftRead);
      const repeated = isGrown ? draftRead.length : repeatedLength(draftRead, all);
      // Written anew they are read anew.
      const from = repeated ?? 0;
      const isLoose = !isGrown && repeated !== null;
      let to = from;
      if (stillMs >= DRAFT_STANDS_MS) to = all.length;
      else {
        const clauses = Math.max(
          0,
          ...kept.flatMap(({ item, start }) => clauseEnds(item.text).map((end) => start + end)),
        );
        if (clauses > from && clauseStill(all.slice(0, clauses), now) >= CLAUSE_STANDS_MS) to = clauses;
      }
      draftRead = all.slice(0, Math.max(from, to));
      return kept.flatMap(({ item, letters, start }) => {
        const words = wordsIn(item.text, {
          from: Math.max(0, from - start),
          to: Math.min(to - start, letters.length),
          skipsBrokenWord: isLoose && from >= start,
        });
        return words ? [{ text: words, language: item.language }] : [];
      });
    },
  };
}
