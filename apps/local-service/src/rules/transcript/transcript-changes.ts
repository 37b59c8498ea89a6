import { conflict } from "../../server/refusal";
import { newId } from "../../store/ids";
import type { Segment } from "../../store/records/meetings";
import { foundSegment } from "./found-segment";

type FoundSegment = ReturnType<typeof foundSegment>;

/** What was said to whoever has read so far, in the order in which the service noticed it. */
interface Journal {
  count: number;
  entries: Map<string, { said: string; number: number }>;
}

const CURSOR = /^([\w-]+)\.(\d+)$/;

/**
 * Pages of transcripts for readers who come back for the rest. Sentences arrive late, are translated later and get
 * corrected, so a reader goes on after the last change that he has seen, not after the last sentence.
 */
export function createTranscriptChanges() {
  /** Numbers of an earlier start say nothing any more. */
  const run = newId();
  const journals = new Map<string, Journal>();

  return function changesSince(
    id: string,
    segments: readonly Segment[],
    { cursor, limit }: { cursor?: string; limit: number },
  ): { segments: FoundSegment[]; next_cursor: string; has_more: boolean } {
    const [, of, after] = CURSOR.exec(cursor ?? `${run}.0`) ?? [];
    if (of !== run) throw conflict("share.cursor_invalid");

    const journal = journals.get(id) ?? { count: 0, entries: new Map() };
    journals.set(id, journal);
    const rest = segments
      .filter(({ cut }) => !cut)
      .map((segment) => {
        const row = foundSegment(segment);
        const said = JSON.stringify(row);
        let entry = journal.entries.get(row.id);
        if (entry?.said !== said) {
          journal.count += 1;
          entry = { said, number: journal.count };
          journal.entries.set(row.id, entry);
        }
        return { row, number: entry.number };
      })
      .filter(({ number }) => number > Number(after))
      .sort((one, other) => one.number - other.number);
    const page = rest.slice(0, limit);
    return {
      segments: page.map(({ row }) => row),
      next_cursor: `${run}.${page.at(-1)?.number ?? after}`,
      has_more: rest.length > page.length,
    };
  };
}
