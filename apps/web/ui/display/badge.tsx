import type { ReactNode } from "react";
import { CheckIcon } from "../../icons";

export const BADGE_TONES = ["neutral", "draft", "approved", "danger", "warn", "brand"] as const;
export type BadgeTone = (typeof BADGE_TONES)[number];

const DOTTED: readonly BadgeTone[] = ["draft", "warn", "danger"];

interface BadgeProps {
  tone?: BadgeTone;
  /** Without the mark of its tone, beside a heading that it only adds to */
  plain?: boolean;
  children: ReactNode;
}

export function Badge({ tone = "neutral", plain = false, children }: BadgeProps) {
  return (
    <span className="ui-badge" data-tone={tone}>
      {tone === "approved" && !plain && <CheckIcon size={12} strokeWidth={2.4} className="-ml-0.5" />}
      {DOTTED.includes(tone) && !plain && <i aria-hidden="true" className="ui-badge-dot" />}
      {children}
    </span>
  );
}
