import { clsx } from "clsx";
import type { ReactNode } from "react";

interface AdminSectionProps {
  title?: ReactNode;
  description?: ReactNode;
  action?: ReactNode;
  children: ReactNode;
  /** The heading's id; it names the section */
  id?: string;
  className?: string;
}

export function AdminSection({ title, description, action, children, id, className }: AdminSectionProps) {
  return (
    <section
      aria-labelledby={title ? id : undefined}
      className={clsx("rounded-card bg-surface shadow-card", className)}
    >
      {title && (
        <header className="flex flex-wrap items-start gap-x-4 gap-y-3 px-6 py-4">
          <div className="min-w-0 max-w-2xl flex-1 basis-56">
            <h2 id={id} className="font-semibold text-md">
              {title}
            </h2>
            {description && <p className="mt-0.5 text-ink-600">{description}</p>}
          </div>
          {action && <div className="ml-auto">{action}</div>}
        </header>
      )}
      {children}
    </section>
  );
}
