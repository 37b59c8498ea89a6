import type { GlossaryTerm } from "@rurove/api-client/resources/glossary";

export interface RecognitionContext {
  text?: string;
  terms?: string[];
  translation_terms?: { source: string; target: string }[];
}

/** The service's limits, in its own measure. */
const BACKGROUND_COST = 6000;
const CONTEXT_COST = 24_000;
/** What a list costs for each of its entries. */
const TERM_COST = 4;
const PAIR_COST = 16;

/** A member's own terms before those of the folder, and these before the organisation's. */
const RANKS: Record<string, number> = { user: 2, session: 2, project: 1 };

/** Tells the speech service what the meeting is about and which words to expect, as far as there is room. */
export function buildRecognitionContext(
  background: string | null | undefined,
  terms: readonly GlossaryTerm[],
  targetLanguages: readonly string[],
): RecognitionContext | undefined {
  const text = clipToRecognitionCost((background ?? "").trim(), BACKGROUND_COST);
  const entries = terms
    .map(({ term, translation, translation_language, source }) => ({
      term: term.trim(),
      translation: translation?.trim() ?? "",
      language: translation_language ?? "",
      rank: RANKS[source ?? ""] ?? 0,
    }))
    .filter(({ term }) => term);
  type Entry = (typeof entries)[number];

  let left = CONTEXT_COST - recognitionTextCost(text);
  const fitting = (candidates: Entry[], costOf: (entry: Entry) => number): Set<Entry> => {
    const taken = new Set<Entry>();
    for (const entry of candidates.toSorted((one, other) => other.rank - one.rank)) {
      const cost = costOf(entry);
      if (cost > left) continue;
      left -= cost;
      taken.add(entry);
    }
    return taken;
  };
  const taken = fitting(entries, ({ term }) => recognitionTextCost(term) + TERM_COST);
  const pairs = fitting(
    entries.filter(
      (entry) => taken.has(entry) && entry.translation && targetLanguages.includes(entry.language),
    ),
    ({ term, translation }) => recognitionTextCost(term) + recognitionTextCost(translation) + PAIR_COST,
  );

  const context: RecognitionContext = {
    ...(text && { text }),
    ...(taken.size > 0 && { terms: entries.filter((entry) => taken.has(entry)).map(({ term }) => term) }),
    ...(pairs.size > 0 && {
      translation_terms: entries
        .filter((entry) => pairs.has(entry))
        .map(({ term, translation }) => ({ source: term, target: translation })),
    }),
  };
  return Object.keys(context).length ? context : undefined;
}

function recognitionTextCost(text: string): number {
  let cost = 0;
  for (const character of text) cost += recognitionCharCost(character.codePointAt(0) as number);
  return cost;
}

function clipToRecognitionCost(text: string, limit: number): string {
  let cost = 0;
  let end = 0;
  for (const character of text) {
    cost += recognitionCharCost(character.codePointAt(0) as number);
    if (cost > limit) return text.slice(0, end);
    end += character.length;
  }
  return text;
}

const within = (point: number, ...ranges: readonly (readonly [number, number])[]): boolean =>
  ranges.some(([first, last]) => point >= first && point <= last);

function recognitionCharCost(point: number): number {
  if (within(point, [0x41, 0x5a], [0x61, 0x7a])) return 2;
  if (point < 0x80) return 4;
  if (within(point, [0x4e00, 0x9fff])) return 6;
  const isCompact = within(
    point,
    [0x3001, 0x30ff],
    [0xac00, 0xd7a3],
    [0xc0, 0x24f],
    [0x1e00, 0x1eff],
    [0xff08, 0xff09],
    [0xff0c, 0xff0c],
  );
  if (isCompact) return 4;
  return point < 0x800 ? 8 : point < 0x10000 ? 12 : 16;
}
