import { type ReactNode, useId } from "react";

interface SettingSectionProps {
  title: string;
  hint?: string;
  /** Stand at the end of the title's line */
  actions?: ReactNode;
  children: ReactNode;
}

/** One thing that holds for the folder's new meetings. */
export function SettingSection({ title, hint, actions, children }: SettingSectionProps) {
  const titleId = useId();
  return (
    <section aria-labelledby={titleId}>
      <header className="flex min-h-7 flex-wrap items-center gap-1 max-sm:min-h-touch max-sm:[&_button]:min-h-touch">
        <h3 id={titleId} className="mr-auto font-semibold">
          {title}
        </h3>
        {actions}
      </header>
      {hint && <p className="phrase text-ink-600 text-xs">{hint}</p>}
      {children}
    </section>
  );
}
