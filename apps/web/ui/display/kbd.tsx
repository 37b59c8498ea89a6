import type { ReactNode } from "react";

/** A key or a chord, as in "Ctrl K". */
export function Kbd({ children }: { children: ReactNode }) {
  return (
    <kbd className="mono shrink-0 whitespace-nowrap rounded-[4px] border border-ink-200 px-[5px] py-[3px] font-medium text-2xs text-ink-600 leading-none">
      {children}
    </kbd>
  );
}
