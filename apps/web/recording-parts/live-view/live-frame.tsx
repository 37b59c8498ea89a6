import { clsx } from "clsx";
import type { ReactNode, Ref } from "react";
import { followPanels } from "./follow-panels";

interface LiveFrameProps {
  /** Name and tools */
  head: ReactNode;
  children: ReactNode;
  foot?: ReactNode;
}

/**
 * The page fills the window; only what stands in its middle scrolls. In wide windows title, words and bar are one column
 * in the middle, which gives way to a panel at the right by no more than is missing there: its width, and 10 px at each
 * side for a scroll bar. Words beside their translation are wider, and the title with them. The bar isn't: its switch for
 * the translation would leave whoever presses it.
 */
export const LiveFrame = ({ head, children, foot }: LiveFrameProps) => (
  <div
    data-full-bleed=""
    data-live-frame=""
    className="group/live grid h-full [--column:60rem] *:[--missing:clamp(0px,2*var(--panels,0px)_+_var(--column)_+_1.25rem_-_100%,var(--panels,0px))] grid-cols-[minmax(0,1fr)] grid-rows-[auto_minmax(0,1fr)_auto] overflow-hidden"
  >
    <header className="relative flex h-13 items-center gap-1 pr-4 pl-5 3xl:group-has-data-columns/live:[--column:80rem] 3xl:right-[calc(var(--missing)/2)] 3xl:mx-auto 3xl:w-full 3xl:max-w-[min(var(--column),100%_-_var(--panels,0px))] 3xl:px-0 max-sm:h-14 max-sm:pr-1 max-sm:pl-3">
      {head}
    </header>
    <div className="relative grid min-h-0 grid-cols-[minmax(0,1fr)] grid-rows-[minmax(0,1fr)] 3xl:has-data-columns:[--column:80rem] *:min-h-0">
      {children}
    </div>
    {foot}
  </div>
);

interface LiveBodyProps {
  /** Over the words */
  notices: ReactNode;
  /** Beside them, if anything */
  panel: ReactNode;
  /** What holds the words */
  ref?: Ref<HTMLDivElement>;
  children: ReactNode;
}

/** The words, with what has to be said about them. */
export const LiveBody = ({ notices, panel, ref, children }: LiveBodyProps) => (
  <div className={clsx("grid", panel && "grid-cols-[minmax(0,1fr)_auto]")}>
    <div
      ref={followPanels}
      className="@container/words [--free:clamp(0px,100%_-_var(--column)_-_1.25rem,var(--panels,0px))] grid min-h-0 *:min-h-0"
    >
      <div ref={ref} className="col-start-1 row-start-1">
        {children}
      </div>
      {notices}
    </div>
    {panel}
  </div>
);

/** Room for the bar that floats under the transcript, with what has to be said right above it. */
export const LiveFoot = ({ children }: { children: ReactNode }) => (
  <footer className="px-6 pb-4.5 3xl:pr-[calc(1.5rem_+_var(--missing))] max-md:px-4">
    <div className="flex flex-col gap-3">{children}</div>
  </footer>
);
