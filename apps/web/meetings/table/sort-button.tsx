import { clsx } from "clsx";
import { ChevronDownIcon } from "../../icons";

interface SortButtonProps {
  label: string;
  /** Null while another column decides */
  dir: "asc" | "desc" | null;
  onClick: () => void;
  /** In a column that is aligned right the arrow stands before the text */
  arrowFirst?: boolean;
  describedBy?: string;
}

export function SortButton({ label, dir, onClick, arrowFirst = false, describedBy }: SortButtonProps) {
  return (
    <button
      type="button"
      aria-describedby={describedBy}
      onClick={onClick}
      className={clsx(
        "inline-flex max-w-full items-center gap-[3px]",
        arrowFirst && "flex-row-reverse",
        dir ? "font-semibold text-brand-700" : "hover:text-ink-900",
      )}
    >
      <span className="truncate">{label}</span>
      <ChevronDownIcon size={12} className={clsx(!dir && "opacity-50", dir === "asc" && "rotate-180")} />
    </button>
  );
}

/** The state of a column's head for assistive technology. */
export const ariaSort = (dir: SortButtonProps["dir"]) =>
  dir === null ? "none" : dir === "asc" ? "ascending" : "descending";
