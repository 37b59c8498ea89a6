import type { TranscriptSegment } from "@rurove/api-client/resources/transcript";
import { formatRecordingTime } from "../../lib/format-recording-time";
import type { SpeakerLabel } from "../speakers/resolve-speaker-labels";

interface Turn {
  label: SpeakerLabel;
  segments: readonly TranscriptSegment[];
  showsTranslation?: boolean;
}

/** An imported file may name who speaks. */
export const speakerOfTurn = ({ label, segments }: Turn) => label.name ?? segments[0]?.source?.speaker_label;

/** What is copied of a turn that isn't drawn */
export function textOfTurn(turn: Turn): string {
  const { label, segments, showsTranslation = false } = turn;
  const start = segments[0]?.t_start_ms ?? null;
  return [
    speakerOfTurn(turn) ?? label.number,
    start !== null && formatRecordingTime(start),
    segments.map(({ text_ja }) => text_ja + spaceAfter(text_ja)).join(""),
    showsTranslation && segments.flatMap(({ text_translated }) => text_translated ?? []).join(" "),
  ]
    .filter(Boolean)
    .join("\n");
}

/** For those who copy the text */
export const spaceAfter = (text: string): string => (/[。、！？」]$/.test(text) ? "" : " ");
