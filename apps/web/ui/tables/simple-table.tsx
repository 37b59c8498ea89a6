import { clsx } from "clsx";
import type { ComponentProps, ReactNode } from "react";

export const SimpleTable = ({ children, className }: { children: ReactNode; className?: string }) => (
  <div className="overflow-x-auto">
    <table className={clsx("w-full border-collapse", className)}>{children}</table>
  </div>
);

export const SimpleTableHeaderCell = ({ className, ...rest }: ComponentProps<"th">) => (
  <th
    className={clsx(
      "h-9 whitespace-nowrap border-ink-200 border-b px-3 text-left font-normal text-ink-600 text-xs first:pl-6 last:pr-6",
      className,
    )}
    {...rest}
  />
);

interface SimpleTableRowProps {
  children: ReactNode;
  onClick?: () => void;
  className?: string;
}

export const SimpleTableRow = ({ children, onClick, className }: SimpleTableRowProps) => (
  <tr onClick={onClick} className={clsx("h-row hover:bg-ink-100", onClick && "cursor-pointer", className)}>
    {children}
  </tr>
);

export const SimpleTableCell = ({ className, ...rest }: ComponentProps<"td">) => (
  <td className={clsx("px-3 py-1.5 text-ink-900 text-sm first:pl-6 last:pr-6", className)} {...rest} />
);
