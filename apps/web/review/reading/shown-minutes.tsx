import { type EvidenceLinks, ReadMinutes } from "../../document/read-minutes";
import { useOutput } from "../output/output-provider";
import { useReview } from "../use-review";
import { useReading } from "./reading-provider";

interface ShownMinutesProps {
  /** In place of leading into the transcript beside them */
  links?: Partial<EvidenceLinks>;
}

/** The minutes while they are read; a translation has the same items and evidence. What stands at each item goes here. */
export function ShownMinutes({ links }: ShownMinutesProps) {
  const { minutes } = useReview();
  const { translation } = useOutput();
  const reading = useReading();
  return (
    <ReadMinutes
      minutes={translation.shown ? { ...minutes, ...translation.shown } : minutes}
      fontSize={reading.size.minutes}
      links={{ ...reading.links, ...links }}
    />
  );
}
