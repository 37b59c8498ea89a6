import { clsx } from "clsx";
import type { ComponentProps, KeyboardEvent, MouseEvent, Ref } from "react";
import { FlagIcon } from "../../icons";
import { useTranslations } from "../../messages";

/** Half of such a mark is empty. */
export const ENDS_FULL_WIDTH = /[。、！？」）』】]\s*$/;

interface MarkFlagButtonProps {
  marked: boolean;
  /** Of the sentence that it follows */
  text: string;
  onToggle: () => void;
}

/** Lies over what follows the sentence, so that words never move when it comes and goes. */
export function MarkFlagButton({ marked, text, onToggle }: MarkFlagButtonProps) {
  const t = useTranslations("common.transcriptMarks");
  const label = t(marked ? "unmark" : "mark");
  return (
    <span className="relative inline-block h-[1lh] w-0 align-top">
      <button
        type="button"
        data-mark-flag=""
        aria-label={label}
        title={label}
        {...toggling(onToggle)}
        className={clsx(
          "absolute top-1/2 z-1 grid size-6 -translate-y-1/2 place-items-center rounded-tag bg-mark text-ink-900",
          ENDS_FULL_WIDTH.test(text) ? "left-[-0.35em]" : "left-0",
        )}
      >
        <FlagIcon filled={marked} size={14} />
      </button>
    </span>
  );
}

interface MarkTouchButtonProps extends Pick<ComponentProps<"button">, "className" | "style"> {
  marked: boolean;
  onToggle: () => void;
  ref?: Ref<HTMLButtonElement>;
}

/** For the sentence that was tapped. */
export function MarkTouchButton({ marked, onToggle, className, ...rest }: MarkTouchButtonProps) {
  const t = useTranslations("common.transcriptMarks");
  return (
    <button
      type="button"
      data-mark-flag=""
      aria-label={t(marked ? "unmark" : "mark")}
      {...toggling(onToggle)}
      className={clsx(
        "grid size-touch place-items-center rounded-full bg-surface text-ink-900 shadow-pop",
        className,
      )}
      {...rest}
    >
      <FlagIcon filled={marked} size={20} />
    </button>
  );
}

/** The sentence underneath may be pressed too: to play it, to edit it. */
const toggling = (onToggle: () => void) => ({
  onClick(event: MouseEvent) {
    event.stopPropagation();
    onToggle();
  },
  onKeyDown(event: KeyboardEvent) {
    if (event.key === "Enter" || event.key === " ") event.stopPropagation();
  },
});
