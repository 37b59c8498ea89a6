import type { ReactNode } from "react";

interface ShareMessageProps {
  title: string;
  description?: string;
  /** What can be done about it */
  children?: ReactNode;
}

/** Stands in the place of the meeting while that can't be seen. */
export const ShareMessage = ({ title, description, children }: ShareMessageProps) => (
  <div className="m-auto w-100 rounded-card bg-surface px-7 py-6.5 shadow-card max-sm:m-0 max-sm:w-full max-sm:flex-1 max-sm:rounded-none max-sm:px-5 max-sm:py-7.5 max-sm:shadow-none">
    <h1 className={description ? "phrase font-semibold text-lg" : "phrase font-medium text-md"}>{title}</h1>
    {description && <p className="phrase text-ink-600">{description}</p>}
    {children && <div className="mt-4.5">{children}</div>}
  </div>
);
