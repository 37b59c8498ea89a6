import type { ReactNode } from "react";
import type { EvidenceLinks } from "../../document/read-minutes";
import { TwoSheets } from "../../document/two-sheets";
import type { useEvidenceLinks } from "../../document/use-evidence-links";
import { useSheetBelow } from "../../document/use-sheet-below";

export interface SheetsProps {
  reading: ReturnType<typeof useEvidenceLinks>;
  /** The minutes, with the way to what was said */
  minutes: (links: EvidenceLinks) => ReactNode;
  transcript: ReactNode;
}

/** The minutes beside what was said. */
export function WideSheets({ reading, minutes, transcript }: SheetsProps) {
  const { side, wayBack } = useSheetBelow(reading.place);
  return (
    <TwoSheets
      side={side}
      minutes={minutes(reading.links)}
      transcript={
        <>
          {transcript}
          {wayBack}
        </>
      }
    />
  );
}
