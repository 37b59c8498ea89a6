import type { TranscriptSegment } from "@rurove/api-client/resources/transcript";
import { formatRecordingTime } from "../../lib/format-recording-time";
import type { TranscriptView } from "../speakers/transcript-view";

/** The whole transcript as a text: who, when, what, and its translation. What was cut stays out. */
export const transcriptText = (
  view: TranscriptView,
  speakerOf: (segment: TranscriptSegment) => string,
): string =>
  view.runs
    .flatMap((run) => (run.cut ? [] : run.cards))
    .map((card) => {
      const first = card[0] as TranscriptSegment;
      const time = first.t_start_ms === null ? "" : `[${formatRecordingTime(first.t_start_ms)}] `;
      const translation = card.flatMap(({ text_translated }) => text_translated ?? []).join(" ");
      const words = card
        .map(({ text_ja }) => text_ja)
        .join(" ")
        .replace(/(?<=[。、！？]) /g, "");
      return [`${time}${speakerOf(first)}`, words, ...(translation ? [translation] : []), ""].join("\n");
    })
    .join("\n");
