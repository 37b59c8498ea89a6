import { clsx } from "clsx";
import type { ReactNode } from "react";

interface PartProps {
  title: string;
  text: string;
  children: ReactNode;
}

/** A family of components: its rule in the margin, the components in the column. */
export const Part = ({ title, text, children }: PartProps) => (
  <section className="grid grid-cols-[172px_minmax(0,1fr)] gap-6 border-ink-200 border-t py-[22px] max-md:grid-cols-1 max-md:gap-3">
    <header>
      <h2 className="font-semibold">{title}</h2>
      <p className="mt-[3px] text-ink-600 text-xs">{text}</p>
    </header>
    <div className="flex flex-col gap-3.5">{children}</div>
  </section>
);

export const Line = ({ label, children }: { label?: string; children: ReactNode }) => (
  <div className="flex flex-wrap items-center gap-2.5">
    {label && <small className="w-16 text-ink-600 text-xs leading-[22px] max-md:w-full">{label}</small>}
    {children}
  </div>
);

export const Columns = ({ count, children }: { count: 2 | 3; children: ReactNode }) => (
  <div
    className={clsx("grid items-start gap-4 max-md:grid-cols-1", count === 2 ? "grid-cols-2" : "grid-cols-3")}
  >
    {children}
  </div>
);

/** The veil of a dialog, as a part of the page. */
export const Stage = ({ bottom = false, children }: { bottom?: boolean; children: ReactNode }) => (
  <div
    className={clsx(
      "grid justify-items-center overflow-hidden rounded-card bg-[color-mix(in_srgb,var(--color-overlay)_40%,var(--color-canvas))] p-5 max-md:p-3",
      bottom ? "items-end pb-0 max-md:pb-0" : "items-center",
    )}
  >
    {children}
  </div>
);

/** A pressed sample does nothing. */
export const nothing = () => {};
