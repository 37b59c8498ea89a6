import type { ComponentProps, ReactNode, Ref } from "react";

interface BesidePanelProps {
  /** What stands there now, if anything: a `SidePanel` */
  panel: ReactNode;
  children: ReactNode;
  ref?: Ref<HTMLDivElement>;
}

/** Gives a panel its place beside something that goes on, like a transcript, and below it in narrow windows. */
export const BesidePanel = ({ panel, children, ref }: BesidePanelProps) => (
  <div ref={ref} className="flex h-full min-h-0 max-md:flex-col">
    <div className="relative grid min-h-0 min-w-0 flex-1 grid-cols-[minmax(0,1fr)] grid-rows-[minmax(0,1fr)] *:min-h-0">
      {children}
    </div>
    {panel}
  </div>
);

/** Leaves the newest words in sight, however narrow the window; zoomed in there is room for one of the two. */
export const SidePanel = ({ className = "", ...rest }: ComponentProps<"aside">) => (
  <aside
    className={`flex min-h-0 flex-col bg-surface max-md:h-[65%] max-md:low:h-full max-md:w-auto! max-md:flex-none max-md:rounded-t-sheet max-md:border-ink-200 max-md:border-t max-sm:h-[65dvh] max-sm:max-h-[85%] md:mt-2 md:mr-4 md:mb-4 md:min-w-72 md:rounded-card md:border md:border-ink-200 md:shadow-card ${className}`}
    {...rest}
  />
);
