import type { ReactNode } from "react";
import { ChevronRightIcon } from "../../../icons";

/** Rows of a sheet that belong together. */
export const PhoneRows = ({ children }: { children: ReactNode }) => (
  <div className="divide-y divide-ink-200 overflow-hidden rounded-float border border-ink-200 bg-surface empty:hidden">
    {children}
  </div>
);

interface PhoneRowProps {
  icon?: ReactNode;
  label: ReactNode;
  /** What is set now */
  value?: ReactNode;
  disabled?: boolean;
  /** It does something at once, instead of opening a sheet */
  plain?: boolean;
  onClick: () => void;
}

/** A setting for the thumb; what can be changed about it opens above. */
export const PhoneRow = ({ icon, label, value, disabled, plain = false, onClick }: PhoneRowProps) => (
  <button
    type="button"
    aria-haspopup={plain ? undefined : "dialog"}
    disabled={disabled}
    onClick={onClick}
    className="flex min-h-14 w-full items-center gap-3 px-4 py-2 text-left hover:bg-ink-50 disabled:text-ink-400"
  >
    {icon}
    <span className="max-w-4/5 shrink-0 font-medium">{label}</span>
    <span className="phrase wrap-anywhere ml-auto text-right text-ink-600 [[disabled]>&]:text-ink-400">
      {value}
    </span>
    {!plain && <ChevronRightIcon className="flex-none" />}
  </button>
);
