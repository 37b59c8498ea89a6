import type { ReactNode } from "react";
import type { EvidenceLinks } from "../../document/read-minutes";
import { TwoSheets } from "../../document/two-sheets";
import type { useEvidenceLinks } from "../../document/use-evidence-links";
import { useSheetBelow } from "../../document/use-sheet-below";

export interface SheetsProps {
  reading: ReturnType<typeof useEvidenceLinks>;
  /** The minutes, with the way to what was said; null where they aren't shared */
  minutes: ((links: EvidenceLinks) => ReactNode) | null;
  /** What was said or, where that isn't shared, the sound alone; null where there is neither */
  transcript: ReactNode;
}

/** The minutes beside what was said. */
export function WideSheets({
  reading,
  minutes,
  transcript,
  sideLabel,
}: SheetsProps & { sideLabel?: string }) {
  const { side, wayBack } = useSheetBelow(reading.place);
  return (
    <TwoSheets
      side={side}
      sideLabel={sideLabel}
      minutes={minutes?.(reading.links)}
      transcript={
        transcript && (
          <>
            {transcript}
            {minutes && wayBack}
          </>
        )
      }
    />
  );
}
