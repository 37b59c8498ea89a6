import { useEffect, useEffectEvent, useLayoutEffect, useRef } from "react";
import { findLine } from "../../ui/transcript/reading-place";
import { MarkTouchButton } from "../sentence/mark-buttons";

const BESIDE_PX = 10;
const BELOW_PX = 8;

interface TouchMarkProps {
  /** Of the sentence that was tapped */
  lineKey: string;
  marked: boolean;
  onToggle: () => void;
  onLeave: () => void;
}

/** Stands at the end of the tapped sentence, or under it where the line is full. */
export function TouchMark({ lineKey, marked, onToggle, onLeave }: TouchMarkProps) {
  const button = useRef<HTMLButtonElement>(null);

  // With every drawing: words that arrive above or below may have moved it.
  useLayoutEffect(() => {
    const mark = button.current;
    const content = mark?.offsetParent;
    const end = content && [...(findLine(content, lineKey)?.getClientRects() ?? [])].at(-1);
    if (!mark || !content || !end) return;
    const { left, top, right } = content.getBoundingClientRect();
    const fits = end.right + BESIDE_PX + mark.offsetWidth <= right;
    const x = fits ? end.right + BESIDE_PX : right - mark.offsetWidth;
    const y = fits ? (end.top + end.bottom - mark.offsetHeight) / 2 : end.bottom + BELOW_PX;
    mark.style.translate = `${x - left}px ${y - top}px`;
  });

  const leave = useEffectEvent(onLeave);
  useEffect(() => {
    const onPress = ({ target }: Event) => {
      if (!(target as Element).closest("[data-transcript-line], [data-mark-flag]")) leave();
    };
    const onKey = ({ key }: KeyboardEvent) => key === "Escape" && leave();
    document.addEventListener("pointerdown", onPress, true);
    document.addEventListener("keydown", onKey);
    return () => {
      document.removeEventListener("pointerdown", onPress, true);
      document.removeEventListener("keydown", onKey);
    };
  }, []);

  return (
    <MarkTouchButton ref={button} marked={marked} onToggle={onToggle} className="absolute top-0 left-0 z-1" />
  );
}
