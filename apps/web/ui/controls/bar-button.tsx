import type { ComponentProps, ReactNode } from "react";

interface BarButtonProps extends Pick<ComponentProps<"button">, "ref" | "aria-expanded"> {
  icon: ReactNode;
  label: string;
  /** Where the label is too short to be understood alone */
  name?: string;
  /** It opens one. */
  dialog?: boolean;
  disabled?: boolean;
  className?: string;
  onClick: () => void;
}

/** One of the few things that a phone has under the thumb, with its word below the icon. */
export const BarButton = ({
  icon,
  label,
  name,
  dialog,
  disabled,
  className = "text-ink-700",
  onClick,
  ...rest
}: BarButtonProps) => (
  <button
    {...rest}
    type="button"
    aria-label={name}
    aria-haspopup={dialog ? "dialog" : undefined}
    aria-disabled={disabled || undefined}
    onClick={disabled ? undefined : onClick}
    className={`flex min-h-15 flex-col items-center justify-end gap-1 whitespace-nowrap text-xs aria-disabled:opacity-50 ${className}`}
  >
    <span className="grid min-h-10 place-items-center">{icon}</span>
    {label}
  </button>
);
