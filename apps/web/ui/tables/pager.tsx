import type { ReactNode } from "react";
import { ChevronLeftIcon, ChevronRightIcon } from "../../icons";
import { Button } from "../controls/button";
import { IconButton } from "../controls/icon-button";

interface PagerProps {
  /** Names the group */
  label: string;
  page: number;
  pageCount: number;
  onTurn: (page: number) => void;
  previousLabel: string;
  nextLabel: string;
  /** Shows only the arrows, for a line that holds more */
  compact?: boolean;
  /** Which part is shown */
  children: ReactNode;
}

/** The way through a list that comes in pages, counted from 1. */
export function Pager({
  label,
  page,
  pageCount,
  onTurn,
  previousLabel,
  nextLabel,
  compact = false,
  children,
}: PagerProps) {
  const step = (to: number, name: string, isBack: boolean) => {
    const arrow = isBack ? (
      <ChevronLeftIcon size={compact ? 18 : 16} />
    ) : (
      <ChevronRightIcon size={compact ? 18 : 16} />
    );
    const isThere = to >= 1 && to <= pageCount;
    // Not disabled: whoever has turned to the last page would lose the focus.
    const rest = { "aria-disabled": !isThere || undefined, onClick: () => isThere && onTurn(to) };
    if (compact) {
      return (
        <IconButton label={name} size="sm" {...rest}>
          {arrow}
        </IconButton>
      );
    }
    return (
      <Button
        type="button"
        variant="ghost"
        className="aria-disabled:cursor-not-allowed max-sm:min-h-touch"
        {...rest}
      >
        {isBack && arrow}
        {name}
        {!isBack && arrow}
      </Button>
    );
  };
  return (
    <nav aria-label={label} className="flex items-center justify-end gap-1">
      {step(page - 1, previousLabel, true)}
      <span aria-live="polite" className="num px-2 text-ink-600 text-xs">
        {children}
      </span>
      {step(page + 1, nextLabel, false)}
    </nav>
  );
}
