import type { LiveDraft } from "@rurove/api-client/resources/live-draft";
import type { TranscriptSearchMatch } from "@rurove/api-client/resources/transcript";
import type { TranscriptCardMode } from "../../transcript/display";
import type { LiveTranscriptLine } from "../../transcript/lines";
import { saidIn } from "../../transcript/live/stored-segment";

/**
 * What was said in a meeting that goes on: the stored sentences and, behind them, those that are still on their way into
 * the store. A sentence that hasn't changed stays the same line, so that only the others are drawn anew.
 */
export function createLiveLines() {
  const known = new WeakMap<TranscriptSearchMatch, LiveTranscriptLine>();
  const lineOf = (
    segment: TranscriptSearchMatch,
    presentationMode: TranscriptCardMode,
  ): LiveTranscriptLine => {
    const before = known.get(segment);
    if (before?.presentationMode === presentationMode) return before;
    const line = { key: segment.id, seq: segment.seq, ...saidIn(segment), presentationMode };
    known.set(segment, line);
    return line;
  };
  return (
    segments: readonly TranscriptSearchMatch[],
    tail: LiveDraft["tail"],
    presentationMode: TranscriptCardMode,
  ): LiveTranscriptLine[] => {
    const stored = new Set(segments.map(({ seq }) => seq));
    return [
      ...segments.map((segment) => lineOf(segment, presentationMode)),
      ...tail
        .filter(({ seq }) => !stored.has(seq))
        .map((line) => ({ key: `pending:${line.seq}`, seq: line.seq, ...saidIn(line), presentationMode })),
    ];
  };
}
