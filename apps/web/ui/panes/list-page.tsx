import type { ReactNode } from "react";

interface ListPageProps {
  /** Over the list and its tools */
  head?: ReactNode;
  /** Has to be said above the list */
  notices?: ReactNode;
  /** What begins, searches or filters what is listed */
  tools: ReactNode;
  children: ReactNode;
}

/**
 * A list below its tools; in wide windows they stand in a column at its right and stay there while it scrolls. They are
 * the same elements in both places, so that nobody loses the focus or a word when the window grows.
 */
export const ListPage = ({ head, notices, tools, children }: ListPageProps) => (
  <div className="3xl:grid 3xl:grid-cols-[minmax(0,90rem)_20rem] 3xl:grid-rows-[auto_auto_1fr] 3xl:items-start 3xl:gap-x-6">
    {head && <div className="3xl:col-span-2">{head}</div>}
    {notices && <div className="3xl:col-start-1 3xl:row-start-2">{notices}</div>}
    <div className="max-3xl:contents 3xl:sticky 3xl:top-0 3xl:col-start-2 3xl:row-span-2 3xl:row-start-2 3xl:max-h-[calc(100dvh-5.5rem)] 3xl:overflow-y-auto 3xl:rounded-card 3xl:bg-surface 3xl:shadow-card">
      {tools}
    </div>
    <div className="min-w-0 3xl:col-start-1 3xl:row-start-3">{children}</div>
  </div>
);
