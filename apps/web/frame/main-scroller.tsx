import { type ReactNode, useLayoutEffect, useRef } from "react";
import { createScrollMemory } from "./create-scroll-memory";

/** The only part of the frame that scrolls. A page that fills it to the edges says so with `data-full-bleed`. */
export function MainScroller({ children }: { children: ReactNode }) {
  const element = useRef<HTMLElement>(null);
  const memory = useRef<ReturnType<typeof createScrollMemory>>(null);

  useLayoutEffect(() => {
    memory.current = createScrollMemory(element.current as HTMLElement);
    return memory.current.dispose;
  }, []);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the page is what the children are
  useLayoutEffect(() => memory.current?.pageShown(), [children]);

  return (
    <main
      ref={element}
      // The space at the end is an element, not a padding: bars that stick to the bottom stand on the very edge.
      className="min-w-0 flex-1 overflow-auto after:block after:h-6 has-data-full-bleed:p-0 has-data-full-bleed:after:hidden has-data-full-bleed:[scrollbar-gutter:auto] sm:px-6 sm:pt-2 sm:[scrollbar-gutter:stable]"
    >
      {children}
    </main>
  );
}
