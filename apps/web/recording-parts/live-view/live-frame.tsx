import { clsx } from "clsx";
import type { ReactNode, Ref } from "react";

interface LiveFrameProps {
  /** Name and tools */
  head: ReactNode;
  children: ReactNode;
  foot?: ReactNode;
}

/** The page fills the window; only what stands in its middle scrolls. */
export const LiveFrame = ({ head, children, foot }: LiveFrameProps) => (
  <div
    data-full-bleed=""
    className="grid h-full grid-cols-[minmax(0,1fr)] grid-rows-[auto_minmax(0,1fr)_auto] overflow-hidden"
  >
    <header className="relative flex h-13 items-center gap-1 pr-4 pl-5 max-sm:h-14 max-sm:pr-1 max-sm:pl-3">
      {head}
    </header>
    <div className="relative grid min-h-0 grid-cols-[minmax(0,1fr)] grid-rows-[minmax(0,1fr)] *:min-h-0">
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
    <div className="@container/words grid min-h-0 *:min-h-0">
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
  <footer className="px-6 pb-4.5 max-md:px-4">
    <div className="flex flex-col gap-3">{children}</div>
  </footer>
);
