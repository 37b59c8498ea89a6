import { clsx } from "clsx";
import type { ReactNode } from "react";

interface PageHeaderProps {
  title: ReactNode;
  count?: ReactNode;
  actions?: ReactNode;
  /** On phones the actions stay beside the title instead of moving below it */
  stackOnPhone?: boolean;
}

export function PageHeader({ title, count, actions, stackOnPhone = false }: PageHeaderProps) {
  return (
    <header
      className={clsx(
        "flex flex-wrap items-center gap-x-4 gap-y-2",
        stackOnPhone && "max-sm:grid max-sm:grid-cols-[minmax(0,1fr)_auto]",
      )}
    >
      <div className={clsx("min-w-0", stackOnPhone && "max-sm:contents")}>
        <h1 className={clsx("font-semibold text-lg", stackOnPhone && "wrap-anywhere max-sm:text-md")}>
          {title}
        </h1>
        {count !== undefined && (
          <p
            className={clsx(
              "num text-ink-600 text-xs",
              stackOnPhone && "max-sm:col-span-2 max-sm:row-start-2",
            )}
          >
            {count}
          </p>
        )}
      </div>
      {actions && <div className="ml-auto flex gap-2">{actions}</div>}
    </header>
  );
}
