import { clsx } from "clsx";
import type { ReactNode } from "react";

interface PhoneRowLinesProps {
  above?: ReactNode;
  name: ReactNode;
  text: ReactNode;
  /** The text is what was found, and not an addition to the name. */
  isTextMain?: boolean;
  place: ReactNode;
}

export const PhoneRowLines = ({ above, name, text, isTextMain = false, place }: PhoneRowLinesProps) => (
  <span className="wrap-anywhere phrase block px-4 py-2.5 in-aria-selected:bg-ink-100">
    {above && <span className="block text-ink-600 text-xs">{above}</span>}
    {name && <span className="block font-semibold">{name}</span>}
    {text && <span className={clsx("line-clamp-4", !isTextMain && "text-ink-700")}>{text}</span>}
    <span className="num mt-1 flex flex-wrap items-center gap-x-2 gap-y-0.75 text-ink-600 text-xs">
      {place}
    </span>
  </span>
);
