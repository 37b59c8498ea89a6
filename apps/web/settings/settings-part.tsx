import type { ReactNode } from "react";

interface SettingsPartProps {
  title: string;
  /** A quiet caption, for what only informs */
  quiet?: boolean;
  children: ReactNode;
}

/** The name of a matter in the margin, the matter beside it. On phones it stands below. */
export const SettingsPart = ({ title, quiet = false, children }: SettingsPartProps) => (
  <section className="mt-4.5 grid gap-x-4 gap-y-1.5 border-ink-200 border-t pt-4.5 max-sm:first:mt-0 max-sm:first:border-t-0 max-sm:first:pt-0 sm:grid-cols-[8rem_minmax(0,1fr)]">
    <h4 className={quiet ? "text-ink-600" : "font-semibold"}>{title}</h4>
    <div className="min-w-0">{children}</div>
  </section>
);
