import type { ReactNode } from "react";
import { CheckIcon, ChevronRightIcon } from "../../icons";
import { LabelWithValue } from "../../ui";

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
    <LabelWithValue label={label} value={value} />
    {!plain && <ChevronRightIcon className="flex-none" />}
  </button>
);

interface PhoneChoiceProps {
  label: string;
  chosen: boolean;
  onClick: () => void;
}

/** One of many, in a sheet that closes with the press. */
export const PhoneChoice = ({ label, chosen, onClick }: PhoneChoiceProps) => (
  <button
    type="button"
    aria-pressed={chosen}
    onClick={onClick}
    className="flex min-h-touch w-full items-center gap-2 rounded-control px-2 text-left hover:bg-ink-50 aria-pressed:font-semibold"
  >
    <span className="flex-1">{label}</span>
    {chosen && <CheckIcon className="text-brand-700" />}
  </button>
);
