import { createContext, type ReactNode, useEffect, useEffectEvent } from "react";
import { useEvidenceLinks } from "../../document/use-evidence-links";
import { useRequiredContext } from "../../lib/use-required-context";
import { type ReadingSize, useReadingSize } from "../../transcript/reading-size";
import { useReview } from "../use-review";

interface Reading extends ReturnType<typeof useEvidenceLinks> {
  size: ReadingSize;
  setSize: (level: number) => void;
}

const ReadingContext = createContext<Reading | null>(null);
/** What is looked at in the minutes and in the transcript, and how large both are */
export const useReading = () => useRequiredContext(ReadingContext, "the review page");

export function ReadingProvider({ children }: { children: ReactNode }) {
  const { review, minutes, focus } = useReview();
  const [size, setSize] = useReadingSize();
  const reading = useEvidenceLinks(review.transcript);

  const followLink = useEffectEvent(() => {
    const item = minutes.items.find(({ id, document_key }) => [id, document_key].includes(focus.item));
    if (item) {
      // Pressed once more, an item lets go of what was said for it. A link never does.
      if (reading.evidence.item !== item.document_key) reading.selectItem(item);
      // Whoever comes for the item begins there.
      const card = document.querySelector(`[data-item="${CSS.escape(item.document_key)}"]`);
      card?.scrollIntoView({ block: "center" });
    } else if (focus.segment && review.transcript.some(({ id }) => id === focus.segment))
      reading.selectSentence(focus.segment);
  });
  // A link to another item of the same minutes opens no other page.
  // biome-ignore lint/correctness/useExhaustiveDependencies: each link is followed once
  useEffect(() => followLink(), [focus]);
  return <ReadingContext value={{ ...reading, size, setSize }}>{children}</ReadingContext>;
}
