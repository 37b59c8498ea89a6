import type { Segment } from "../../store/records/meetings";

/** A sentence as searches, marks and shared transcripts show it; a corrected one has lost its translation. */
export const foundSegment = ({
  id,
  seq,
  speaker_key,
  t_start_ms,
  t_end_ms,
  text_ja,
  ...segment
}: Segment) => ({
  id,
  seq,
  speaker_key,
  t_start_ms,
  t_end_ms,
  text_original: text_ja,
  text_translation: segment.original ? null : segment.text_translated,
  source: segment.source && { line_start: segment.source.line_start, line_end: segment.source.line_end },
});

/** A page of matches in the order of speech. Its cursor stays good while the transcript grows. */
export function searchSegments(segments: Segment[], query: { q: string; cursor?: string; limit: number }) {
  const wanted = query.q.toLowerCase();
  const after = query.cursor === undefined ? -1 : Number(query.cursor);
  const matches = segments
    .filter(({ seq, cut }) => seq > after && !cut)
    .map(foundSegment)
    .filter(({ text_original, text_translation }) =>
      [text_original, text_translation].some((text) => text?.toLowerCase().includes(wanted)),
    );
  const page = matches.slice(0, query.limit);
  return { matches: page, next_cursor: matches.length > page.length ? String(page.at(-1)?.seq) : null };
}
