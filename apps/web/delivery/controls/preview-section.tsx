import type { ReactNode } from "react";

/** What will leave, in the place of what it was chosen from: it is read from its beginning. */
export const PreviewSection = ({ title, children }: { title: string; children: ReactNode }) => (
  <section ref={toBeginning} className="mt-5">
    <h3 className="font-semibold text-md">{title}</h3>
    {children}
  </section>
);

const toBeginning = (section: HTMLElement | null) => section?.scrollIntoView();
