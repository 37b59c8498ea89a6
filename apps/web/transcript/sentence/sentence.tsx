import { clsx } from "clsx";
import { memo, type ReactNode, useState } from "react";
import { spokenLanguage } from "../../lib/spoken-language";
import { transcriptLine } from "../../ui/transcript/reading-place";
import { HighlightedText } from "./highlighted-text";
import { MarkFlagButton } from "./mark-buttons";
import { markHighlightClass } from "./mark-look";

interface SentenceProps {
  /** Jumps, marks and playback find the line by it. The second text of a line, its translation, has none. */
  lineKey?: string;
  text: string;
  /** What is searched for */
  query?: string;
  /** The search stands here. */
  isTarget?: boolean;
  isMarked?: boolean;
  /** Just jumped to from the list of marks */
  isRinged?: boolean;
  /** Tapped, or picked to be cut */
  isSelected?: boolean;
  /** Stands behind an answer or an item of the minutes. */
  isCited?: boolean;
  /** The recording plays it. */
  isHeard?: boolean;
  isCut?: boolean;
  isEdited?: boolean;
  /** Tab stops here: one sentence of a transcript, or everything after it would be thousands of stops away. */
  isTabStop?: boolean;
  /** A number that belongs to its first character */
  prefix?: ReactNode;
  /** With it the sentence has a flag, which shows while it is pointed at or has the focus. */
  onToggleMark?: (lineKey: string) => void;
  onPress?: (lineKey: string) => void;
}

/** One sentence of any transcript, with everything that it can wear. */
export const Sentence = memo(function Sentence({
  lineKey,
  text,
  query = "",
  isTarget,
  isMarked = false,
  isRinged = false,
  isSelected = false,
  isCited,
  isHeard,
  isCut,
  isEdited,
  isTabStop,
  prefix,
  onToggleMark,
  onPress,
}: SentenceProps) {
  const [isPointedAt, setPointedAt] = useState(false);
  const [hasFocus, setFocus] = useState(false);
  const hasFlag = lineKey !== undefined && onToggleMark !== undefined && (isPointedAt || hasFocus);
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: whoever handles a press offers the same by keyboard
    // biome-ignore lint/a11y/useKeyWithClickEvents: see above
    <bdi
      {...(lineKey !== undefined && transcriptLine(lineKey))}
      {...(isTabStop && { tabIndex: 0 })}
      lang={spokenLanguage(text)}
      aria-current={isHeard || undefined}
      className={clsx(
        markHighlightClass(isMarked, isRinged, isSelected),
        isCited && !isMarked && "bg-brand-soft forced-colors:underline",
        isHeard && "text-brand-700",
        isCut && "text-ink-500 line-through",
        isEdited && "underline decoration-ink-400 decoration-dotted underline-offset-4",
        onPress && "cursor-pointer",
      )}
      onPointerEnter={({ pointerType }) => setPointedAt(pointerType !== "touch")}
      onPointerLeave={() => setPointedAt(false)}
      onFocus={() => setFocus(true)}
      onBlur={({ currentTarget, relatedTarget }) => setFocus(currentTarget.contains(relatedTarget))}
      onClick={onPress && lineKey !== undefined ? () => onPress(lineKey) : undefined}
    >
      <HighlightedText text={text} query={query} isTarget={isTarget} prefix={prefix} />
      {hasFlag && <MarkFlagButton marked={isMarked} text={text} onToggle={() => onToggleMark(lineKey)} />}
    </bdi>
  );
});
