import { type EvidenceLinks, ReadMinutes } from "../../document/read-minutes";
import { SaveItemToggle } from "../../saved-items/save-item-toggle";
import { useOutput } from "../output/output-provider";
import { useReview } from "../use-review";
import { useReading } from "./reading-provider";

/** The minutes while they are read; a translation has the same items and evidence. */
export function ShownMinutes({ links }: { links: EvidenceLinks }) {
  const { minutes, isApproved } = useReview();
  const { translation } = useOutput();
  const { size } = useReading();
  return (
    <ReadMinutes
      minutes={translation.shown ? { ...minutes, ...translation.shown } : minutes}
      fontSize={size.minutes}
      links={links}
      itemAction={({ id, title, saved }) =>
        isApproved && id && <SaveItemToggle look="icon" itemId={id} title={title} isSaved={saved} />
      }
    />
  );
}
