import type { TranscriptSegment } from "@rurove/api-client/resources/transcript";
import { spokenLanguage } from "../../lib/spoken-language";
import { useSpeakerLabelText } from "../speakers/speaker-label-text";
import type { TranscriptView } from "../speakers/transcript-view";

interface ShownEvidenceProps {
  segment: TranscriptSegment | undefined;
  view: TranscriptView;
}

/**
 * Whoever asks for the evidence of a line stays at that line, while the transcript moves to the statement. Who can't see
 * that hears it.
 */
export function ShownEvidence({ segment, view }: ShownEvidenceProps) {
  const labelText = useSpeakerLabelText();
  return (
    <p role="status" className="sr-only">
      {segment && (
        <>
          {labelText(view.labelOf(segment))}{" "}
          <span lang={spokenLanguage(segment.text_ja)}>{segment.text_ja}</span>
        </>
      )}
    </p>
  );
}
