import { clsx } from "clsx";
import type { ComponentProps } from "react";

interface RoundButtonProps extends ComponentProps<"button"> {
  label: string;
  /** The one red button: it stops the recording */
  stop?: boolean;
}

/** Pause, resume and stop of a recording. */
export function RoundButton({ label, stop = false, type = "button", className, ...rest }: RoundButtonProps) {
  return (
    <button
      type={type}
      aria-label={label}
      className={clsx(
        "inline-grid size-10 shrink-0 place-items-center rounded-full",
        stop ? "bg-rec-fill text-white hover:brightness-108" : "bg-ink-100 text-ink-900 hover:bg-ink-200",
        "disabled:bg-ink-100 disabled:text-ink-400",
        className,
      )}
      {...rest}
    />
  );
}
