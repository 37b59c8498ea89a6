import { clsx } from "clsx";
import { type ReactNode, useId } from "react";
import { Switch } from "../../ui";

interface ToggleRowProps {
  label: string;
  hint?: ReactNode;
  checked: boolean;
  onChange: (checked: boolean) => void;
  disabled?: boolean;
  className?: string;
}

/** A switch with its words, to be pressed anywhere. */
export function ToggleRow({ label, hint, checked, onChange, disabled, className }: ToggleRowProps) {
  const hintId = useId();
  return (
    // biome-ignore lint/a11y/noLabelWithoutControl: the switch is the control
    <label className={clsx("flex cursor-pointer items-center gap-4 has-disabled:cursor-default", className)}>
      <span className="min-w-0 flex-1">
        <span className="block font-medium">{label}</span>
        {hint && (
          <span id={hintId} className="phrase block text-ink-600 text-xs">
            {hint}
          </span>
        )}
      </span>
      <Switch
        aria-label={label}
        aria-describedby={hint ? hintId : undefined}
        checked={checked}
        onChange={onChange}
        disabled={disabled}
      />
    </label>
  );
}
