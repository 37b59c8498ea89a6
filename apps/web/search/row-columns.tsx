import type { ReactNode } from "react";

interface RowColumnsProps {
  /** What it is, and who said it when */
  margin?: ReactNode;
  name: ReactNode;
  text: ReactNode;
  place: ReactNode;
}

/** One thing that was found: its kind stands in the margin, so the eye runs down a single edge. */
export const RowColumns = ({ margin, name, text, place }: RowColumnsProps) => (
  <span className="grid grid-cols-[92px_minmax(0,1fr)] gap-x-3 rounded-control px-3 py-2.5 hover:bg-ink-50 in-aria-selected:bg-ink-100">
    <span className="phrase flex flex-col items-start gap-1 text-ink-600 text-xs">{margin}</span>
    <span className="min-w-0">
      <span className="wrap-anywhere phrase block font-semibold">{name}</span>
      {text && <span className="wrap-anywhere phrase mt-px line-clamp-3 text-ink-700">{text}</span>}
      <span className="num wrap-anywhere mt-0.75 block text-ink-600 text-xs">{place}</span>
    </span>
  </span>
);
