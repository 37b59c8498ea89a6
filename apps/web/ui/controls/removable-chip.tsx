import { clsx } from "clsx";
import type { ReactNode } from "react";
import { CloseIcon } from "../../icons";

interface RemovableChipProps {
  children: ReactNode;
  /** Names the button, with what it removes */
  removeLabel: string;
  onRemove: () => void;
  disabled?: boolean;
  /** For the thumb */
  touch?: boolean;
}

/** One of several that were chosen, like a person who may see a meeting. */
export const RemovableChip = ({
  children,
  removeLabel,
  onRemove,
  disabled,
  touch = false,
}: RemovableChipProps) => (
  <span
    className={clsx(
      "inline-flex max-w-full items-center rounded-pill bg-ink-100",
      touch ? "h-touch pl-3.5" : "h-7 pl-[11px] text-xs",
    )}
  >
    <span className="truncate">{children}</span>
    <button
      type="button"
      aria-label={removeLabel}
      title={removeLabel}
      disabled={disabled}
      onClick={onRemove}
      className={clsx(
        "grid flex-none place-items-center rounded-full text-ink-500 hover:bg-ink-200 hover:text-ink-900 disabled:bg-transparent disabled:text-ink-400",
        touch ? "h-touch w-10" : "size-7",
      )}
    >
      <CloseIcon size={12} strokeWidth={2.2} />
    </button>
  </span>
);
