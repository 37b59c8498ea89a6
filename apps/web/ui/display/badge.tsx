import type { ReactNode } from "react";
import { CheckIcon } from "../../icons";
import { pulse } from "./pulse";

export const BADGE_TONES = ["neutral", "draft", "approved", "danger", "warn", "brand"] as const;
export type BadgeTone = (typeof BADGE_TONES)[number];

const DOTTED: readonly BadgeTone[] = ["draft", "warn", "danger"];

interface BadgeProps {
  tone?: BadgeTone;
  /** The dot pulses: it happens now */
  live?: boolean;
  children: ReactNode;
}

export function Badge({ tone = "neutral", live = false, children }: BadgeProps) {
  return (
    <span className="ui-badge" data-tone={tone}>
      {tone === "approved" && <CheckIcon size={12} strokeWidth={2.4} className="-ml-0.5" />}
      {DOTTED.includes(tone) && (
        <i ref={live ? pulse : undefined} aria-hidden="true" className="ui-badge-dot" />
      )}
      {children}
    </span>
  );
}
