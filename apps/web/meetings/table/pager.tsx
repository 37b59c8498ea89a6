import type { ReactNode } from "react";
import { ChevronLeftIcon, ChevronRightIcon } from "../../icons";
import { IconButton } from "../../ui";

interface PagerProps {
  /** Names the group */
  label: string;
  page: number;
  pageCount: number;
  onTurn: (page: number) => void;
  previousLabel: string;
  nextLabel: string;
  /** Which part is shown */
  children: ReactNode;
}

/** The way through a list that comes in pages, counted from 1. */
export function Pager({ label, page, pageCount, onTurn, previousLabel, nextLabel, children }: PagerProps) {
  return (
    <nav aria-label={label} className="flex items-center justify-end gap-1">
      <IconButton label={previousLabel} size="sm" disabled={page === 1} onClick={() => onTurn(page - 1)}>
        <ChevronLeftIcon size={18} />
      </IconButton>
      <span aria-live="polite" className="num px-2">
        {children}
      </span>
      <IconButton label={nextLabel} size="sm" disabled={page === pageCount} onClick={() => onTurn(page + 1)}>
        <ChevronRightIcon size={18} />
      </IconButton>
    </nav>
  );
}
