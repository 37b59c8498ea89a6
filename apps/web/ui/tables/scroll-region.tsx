import { type ReactNode, useCallback, useEffect, useRef, useState } from "react";

/** Content wider than the window scrolls here, by keyboard too; a shade at the end tells that there is more. */
export function ScrollRegion({ label, children }: { label: string; children: ReactNode }) {
  const region = useRef<HTMLElement>(null);
  const [more, setMore] = useState(false);

  const measure = useCallback(() => {
    const box = region.current;
    if (box) setMore(box.scrollLeft + box.clientWidth < box.scrollWidth - 1);
  }, []);

  useEffect(() => {
    measure();
    window.addEventListener("resize", measure);
    return () => window.removeEventListener("resize", measure);
  }, [measure]);

  return (
    <div className="relative">
      {/* biome-ignore lint/a11y/noNoninteractiveTabindex: the arrow keys scroll it */}
      <section ref={region} aria-label={label} tabIndex={0} onScroll={measure} className="overflow-x-auto">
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
