import type { ComponentProps } from "react";
import { CheckIcon } from "../../icons";

interface DoneToggleProps extends Omit<ComponentProps<"button">, "onToggle"> {
  done: boolean;
  /** While it gets its stamp or loses it */
  motion?: "pressing" | "releasing";
  /** The word in the stamp; without one it has a check mark */
  stamp: string;
  /** The accessible name: what a press does, and to what */
  label: string;
  onToggle: (byKeyboard: boolean) => void;
}

/** Stamps what has been dealt with. */
export function DoneToggle({ done, motion, stamp, label, onToggle, ...rest }: DoneToggleProps) {
  const isStamped = done || motion === "pressing";
  return (
    <button
      type="button"
      aria-label={label}
      data-motion={motion}
      className="ui-tick"
      onClick={(event) => onToggle(event.detail === 0)}
      {...rest}
    >
      {isStamped ? (
        <span className="ui-stamp">{stamp || <CheckIcon size={14} strokeWidth={2.4} />}</span>
      ) : (
        <span className="ui-tick-ring">
          <CheckIcon size={14} />
        </span>
      )}
    </button>
  );
}
