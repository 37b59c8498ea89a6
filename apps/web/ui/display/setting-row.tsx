import { clsx } from "clsx";
import type { ReactNode } from "react";

interface SettingRowProps {
  title: ReactNode;
  titleId?: string;
  meta?: ReactNode;
  description?: ReactNode;
  control?: ReactNode;
  children?: ReactNode;
  /** A setting that belongs to the one above it */
  indent?: boolean;
  /** Shows the whole description instead of its first line */
  wrap?: boolean;
  className?: string;
  labelledBy?: string;
}

export function SettingRow({
  title,
  titleId,
  meta,
  description,
  control,
  children,
  indent = false,
  wrap = false,
  className,
  labelledBy,
}: SettingRowProps) {
  return (
    <li
      aria-labelledby={labelledBy}
      className={clsx(
        "border-ink-200 border-t px-6 py-3.5 first:border-t-0",
        indent && "sm:pl-12",
        className,
      )}
    >
      <div className="flex items-center gap-x-4 gap-y-2 max-sm:flex-wrap">
        <div className="min-w-48 flex-1 sm:min-w-0">
          <p id={titleId} className="font-medium">
            {title}
            {meta && <span className="ml-2 font-normal text-ink-600 text-xs">{meta}</span>}
          </p>
          {description && (
            <p
              title={!wrap && typeof description === "string" ? description : undefined}
              className={clsx("text-ink-600 text-xs leading-[1.375rem]", !wrap && "sm:truncate")}
            >
              {description}
            </p>
          )}
        </div>
        {control && <div className="shrink-0">{control}</div>}
      </div>
      {children}
    </li>
  );
}
