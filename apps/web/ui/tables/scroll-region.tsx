import { type ReactNode, useCallback, useEffect, useRef, useState } from "react";

/** Content wider than the window scrolls here, by keyboard too; a shade at the end tells that there is more. */
export function ScrollRegion({ label, children }: { label: string; children: ReactNode }) {
  const region = useRef<HTMLElement>(null);
  const [scrolls, setScrolls] = useState(false);
  const [more, setMore] = useState(false);

  const measure = useCallback(() => {
    const box = region.current;
    if (!box) return;
    const hidden = box.scrollWidth - box.clientWidth;
    setScrolls(hidden > 1);
    setMore(hidden - box.scrollLeft > 1);
  }, []);

  useEffect(() => {
    const sizes = new ResizeObserver(measure);
    for (const element of [region.current, region.current?.firstElementChild]) {
      if (element) sizes.observe(element);
    }
    return () => sizes.disconnect();
  }, [measure]);

  return (
    <div className="relative">
      <section
        ref={region}
        aria-label={label}
        // The arrow keys scroll it. As a stop with nothing to scroll it would only make the page jump.
        tabIndex={scrolls ? 0 : undefined}
        data-scrolls={scrolls || undefined}
        onScroll={measure}
        className="overflow-x-auto"
      >
        {children}
      </section>
      {more && (
        <div
          aria-hidden="true"
          className="pointer-events-none absolute inset-y-0 right-0 z-20 w-8 bg-linear-to-l from-surface to-transparent"
        />
      )}
    </div>
  );
}
