import type { ReactNode } from "react";
import { KeyboardTooltip } from "../../ui";

const TONES = {
  ok: "bg-ok-50 text-ok-600",
  warn: "bg-warn-50 text-warn-700",
  danger: "bg-danger-50 text-danger-600",
  muted: "bg-ink-100 text-ink-600",
};

interface StatusIconProps {
  label: string;
  tone: keyof typeof TONES;
  /** The icon */
  children: ReactNode;
}

/** A state that needs no sentence until somebody asks. */
export const StatusIcon = ({ label, tone, children }: StatusIconProps) => (
  <KeyboardTooltip label={label}>
    <span
      role="img"
      aria-label={label}
      // biome-ignore lint/a11y/noNoninteractiveTabindex: by keyboard, too, it explains itself
      tabIndex={0}
      className={`inline-grid size-tool place-items-center rounded-full ${TONES[tone]}`}
    >
      {children}
    </span>
  </KeyboardTooltip>
);
