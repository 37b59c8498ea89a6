import { clsx } from "clsx";
import { Checkbox } from "./check-input";

interface TriStateCheckboxProps {
  /** The accessible name */
  label: string;
  checked: boolean;
  /** Some, but not all of what it stands for */
  mixed: boolean;
  disabled?: boolean;
  onChange: (checked: boolean) => void;
  className?: string;
}

/** Chooses all of a list or none. A press beside the box counts too. */
export const TriStateCheckbox = ({
  label,
  checked,
  mixed,
  disabled,
  onChange,
  className,
}: TriStateCheckboxProps) => (
  // biome-ignore lint/a11y/noLabelWithoutControl: the check box is inside
  <label
    className={clsx(
      "flex min-h-9 cursor-pointer items-center max-sm:min-h-touch max-sm:min-w-touch",
      className,
    )}
  >
    <Checkbox
      aria-label={label}
      ref={(box) => {
        if (box) box.indeterminate = mixed;
      }}
      checked={checked}
      disabled={disabled}
      onChange={(event) => onChange(event.target.checked)}
    />
  </label>
);
