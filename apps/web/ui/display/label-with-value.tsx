import type { ReactNode } from "react";

interface LabelWithValueProps {
  label: ReactNode;
  /** What is set now */
  value?: ReactNode;
}

/** What a row is about, and what is set; one below the other where a narrow window would squeeze both into columns. */
export const LabelWithValue = ({ label, value }: LabelWithValueProps) => (
  <span className="flex min-w-0 flex-1 flex-wrap items-center justify-between gap-x-3 text-left">
    <span className="font-medium">{label}</span>
    <span className="phrase wrap-anywhere ml-auto text-right text-ink-600 empty:hidden in-disabled:text-ink-400">
      {value}
    </span>
  </span>
);
