import { clsx } from "clsx";

/** Of a sentence that can be marked: marked, just jumped to from the list of marks, chosen by a tap. */
export const markHighlightClass = (marked: boolean, ringed: boolean, selected: boolean): string =>
  clsx(
    "rounded-[3px] box-decoration-clone py-0.5",
    marked && "bg-mark forced-colors:bg-[Mark] forced-colors:text-[MarkText]",
    ringed ? "shadow-[0_0_0_1.5px_var(--color-mark-line)]" : marked && "ring-1 ring-mark-line/40",
    !marked && (selected ? "bg-ink-900/14" : "has-[[data-mark-flag]:hover]:bg-mark/45"),
  );
