import { type ReactNode, useId } from "react";

interface DialogSectionProps {
  title: string;
  children: ReactNode;
}

export function DialogSection({ title, children }: DialogSectionProps) {
  const id = useId();
  return (
    <section aria-labelledby={id} className="min-w-0">
      <h3 id={id} className="mb-2 font-semibold leading-5">
        {title}
      </h3>
      {children}
    </section>
  );
}
