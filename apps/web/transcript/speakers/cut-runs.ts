import type { TranscriptSegment } from "@rurove/api-client/resources/transcript";

/** Consecutive sentences that are all cut, or all not */
interface CutRun {
  cut: boolean;
  segments: TranscriptSegment[];
}

export function splitCutRuns(segments: readonly TranscriptSegment[]): CutRun[] {
  const runs: CutRun[] = [];
  for (const segment of segments) {
    const last = runs.at(-1);
    if (last?.cut === segment.cut) last.segments.push(segment);
    else runs.push({ cut: segment.cut, segments: [segment] });
  }
  return runs;
}

export const cutRunKey = ({ segments }: CutRun): string => `${segments[0]?.id}:${segments.at(-1)?.id}`;
