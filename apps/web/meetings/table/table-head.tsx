import { clsx } from "clsx";
import { useTranslations } from "../../messages";
import { ResponsiveHeaderCell, ResponsiveTableHead } from "../../ui";
import { ColumnGrip } from "./column-grip";
import type { MovableColumn } from "./column-order";
import { ColumnResizer } from "./column-resizer";
import type { ColumnWidths, ResizableColumn } from "./column-widths";
import { COLUMN_LABELS } from "./columns";
import { ariaSort, SortButton } from "./sort-button";
import type { useColumnOrder } from "./use-column-order";
import type { TableRows } from "./use-table-rows";

interface TableHeadProps {
  columns: readonly MovableColumn[];
  /** Absent where columns are neither moved nor resized */
  arrangement?: {
    order: ReturnType<typeof useColumnOrder>;
    widths: ColumnWidths;
    onResize: (column: ResizableColumn, width: number) => void;
  };
  sort: TableRows["sort"];
  onSort: TableRows["sortBy"];
}

export function TableHead({ columns, arrangement, sort, onSort }: TableHeadProps) {
  const t = useTranslations("common.sessions");

  const headOf = (column: MovableColumn | "session") => {
    const label = t(COLUMN_LABELS[column]);
    const isMovable = arrangement && column !== "session";
    const isLast = column === columns.at(-1);
    if (column === "actions") {
      return (
        <ResponsiveHeaderCell
          key={column}
          numeric
          sticky="end"
          className={clsx("group/head relative px-2 [[data-scrolls]_&]:sticky", isLast && "pr-4")}
          {...(isMovable && arrangement.order.dropProps(column))}
        >
          {isMovable && <ColumnGrip column={column} label={label} {...arrangement.order.gripProps(column)} />}
          {label}
        </ResponsiveHeaderCell>
      );
    }
    const dir = sort?.key === column ? sort.dir : null;
    return (
      <ResponsiveHeaderCell
        key={column}
        aria-sort={ariaSort(dir)}
        numeric={column === "duration"}
        className={clsx("group/head relative px-2", column === "session" && "pl-8")}
        {...(isMovable && arrangement.order.dropProps(column))}
      >
        {isMovable && <ColumnGrip column={column} label={label} {...arrangement.order.gripProps(column)} />}
        <SortButton
          label={label}
          dir={dir}
          arrowFirst={column === "duration"}
          onClick={() => onSort(column)}
        />
        {arrangement && (
          <ColumnResizer
            column={column}
            label={label}
            width={arrangement.widths[column]}
            onResize={(width) => arrangement.onResize(column, width)}
          />
        )}
      </ResponsiveHeaderCell>
    );
  };

  return (
    <ResponsiveTableHead>
      {/* The box that chooses all lies over it. */}
      <ResponsiveHeaderCell sticky="start" />
      {(["session", ...columns] as const).map(headOf)}
    </ResponsiveTableHead>
  );
}
