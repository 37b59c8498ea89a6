import type { ReactNode } from "react";
import { CheckIcon, WarningIcon } from "../../icons";

const TONES = {
  done: { className: "text-ok-700", Icon: CheckIcon, role: undefined },
  failed: { className: "text-danger-600", Icon: WarningIcon, role: "alert" },
  /** Not all of it, or nobody knows */
  unsure: { className: "text-warn-700", Icon: WarningIcon, role: undefined },
} as const;

interface OutcomeProps {
  tone: keyof typeof TONES;
  children: ReactNode;
}

/** What has become of a press, in the foot of the dialog */
export function Outcome({ tone, children }: OutcomeProps) {
  const { className, Icon, role } = TONES[tone];
  return (
    <div role={role} className={`phrase flex gap-2 ${className}`}>
      <Icon className="mt-[3px] flex-none" />
      <div className="min-w-0">{children}</div>
    </div>
  );
}
