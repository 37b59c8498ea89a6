import { type ReactNode, useContext, useLayoutEffect, useRef } from "react";
import { excludeFromBack } from "../navigation/history/app-history-stack";
import { RouteContext } from "../navigation/route-context";
import { UnderScrollbar } from "../ui";
import { createPageMemory } from "./create-page-memory";

/** The only part of the frame that scrolls. A page that fills it to the edges says so with `data-full-bleed`: what scrolls in it keeps room in the lowest window. */
export function MainScroller({ children }: { children: ReactNode }) {
  const element = useRef<HTMLElement>(null);
  const memory = useRef<ReturnType<typeof createPageMemory>>(null);
  const screen = useContext(RouteContext);

  useLayoutEffect(() => {
    memory.current = createPageMemory(element.current as HTMLElement);
    return memory.current.dispose;
  }, []);
  // With the screen and not with the location, which is ahead of it while the next page still loads.
  useLayoutEffect(() => {
    if (screen.frame.startsMeeting) excludeFromBack();
    memory.current?.pageShown();
  }, [screen]);

  return (
    <main
      ref={element}
      // Takes the focus of a page without a heading; nobody comes here by Tab.
      tabIndex={-1}
      // The space at the end is an element, not a padding: bars that stick to the bottom stand on the very edge.
      className="scroller-0 sm:scroller-6 min-w-0 flex-1 outline-none after:block after:h-6 has-data-full-bleed:p-0 has-data-full-bleed:after:hidden has-data-full-bleed:[scrollbar-gutter:auto] **:data-full-bleed:min-h-104 sm:pt-2"
    >
      <UnderScrollbar className="has-data-full-bleed:contents sm:contents">{children}</UnderScrollbar>
    </main>
  );
}
