import { useLayoutEffect, useRef, useState } from "react";
import type { TranscriptPlace } from "../transcript/read/use-transcript-place";
import { BackToMinutesButton } from "./back-to-minutes-button";

/** Where two sheets stand one below the other, an item would lead to something out of sight. */
export function useSheetBelow({ target, selectedId }: Pick<TranscriptPlace, "target" | "selectedId">) {
  const side = useRef<HTMLElement>(null);
  const [isBelow, setBelow] = useState(false);
  useLayoutEffect(() => {
    // What only comes into view in its list leads nobody away from the minutes.
    if (!target || target.key !== selectedId) return;
    const { top = 0, height = 0 } = side.current?.getBoundingClientRect() ?? {};
    if (top + height / 2 < window.innerHeight) return;
    side.current?.scrollIntoView({ block: "end" });
    setBelow(true);
  }, [target, selectedId]);
  const goBack = () => {
    setBelow(false);
    const item = document.querySelector<HTMLElement>(`[data-item] [aria-pressed="true"]`);
    item?.focus({ preventScroll: true });
    item?.scrollIntoView({ block: "center" });
  };
  return {
    /** The sheet with the transcript, for `TwoSheets` */
    side,
    /** Stands in that sheet for whoever was led there. */
    wayBack: isBelow && <BackToMinutesButton onBack={goBack} />,
  };
}
