import { clsx } from "clsx";
import type { ComponentProps, CSSProperties, ReactNode } from "react";
import { ScrollRegion } from "./scroll-region";

interface ResponsiveTableProps {
  label: string;
  /** In px; in less space the table scrolls. Cards take the width that there is. */
  minWidth?: number;
  /** The widths of the columns as a grid has them, which can follow what each one holds */
  columns?: string;
  className?: string;
  children: ReactNode;
}

/** A table that turns into a list of cards in windows narrower than 768 px. */
export function ResponsiveTable({ label, minWidth, columns, className, children }: ResponsiveTableProps) {
  return (
    <ScrollRegion label={label}>
      <table
        className={clsx("ui-responsive-table", className)}
        data-grid={columns && ""}
        style={{ "--table-width": minWidth && `${minWidth}px`, "--table-columns": columns } as CSSProperties}
      >
        {children}
      </table>
    </ScrollRegion>
  );
}

export const ResponsiveTableHead = ({ children }: { children: ReactNode }) => (
  <thead>
    <tr>{children}</tr>
  </thead>
);

interface ResponsiveHeaderCellProps extends ComponentProps<"th"> {
  numeric?: boolean;
  /** Keeps the column at that edge while the table scrolls */
  sticky?: "start" | "end";
}

export function ResponsiveHeaderCell({
  numeric = false,
  sticky,
  className,
  ...rest
}: ResponsiveHeaderCellProps) {
  return (
    <th scope="col" data-sticky={sticky} className={clsx(numeric && "text-right", className)} {...rest} />
  );
}

export const ResponsiveTableBody = ({ children }: { children: ReactNode }) => <tbody>{children}</tbody>;

export function ResponsiveRow({ onClick, className, ...rest }: ComponentProps<"tr">) {
  return <tr onClick={onClick} className={clsx(onClick && "cursor-pointer", className)} {...rest} />;
}

interface ResponsiveCellProps extends ComponentProps<"td"> {
  kind?: "primary" | "value" | "actions";
  /** Stands above the value on a card, where there is no table head */
  label?: string;
  numeric?: boolean;
  sticky?: boolean;
  /** Takes the card's whole width */
  wide?: boolean;
  /** Stands in the card's top right corner */
  corner?: boolean;
}

export function ResponsiveCell({
  kind = "value",
  label,
  numeric = false,
  sticky = false,
  wide = false,
  corner = false,
  className,
  ...rest
}: ResponsiveCellProps) {
  return (
    <td
      // Whoever comes to a button of the row by ear hears whose it is.
      role={kind === "primary" ? "rowheader" : undefined}
      data-kind={kind}
      data-label={kind === "value" ? label : undefined}
      data-numeric={numeric || undefined}
      data-sticky={sticky ? (kind === "actions" ? "end" : "start") : undefined}
      data-wide={wide || undefined}
      data-corner={corner || undefined}
      className={className}
      {...rest}
    />
  );
}
