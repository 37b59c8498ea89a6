import { useId } from "react";
import { ChevronLeftIcon, ChevronRightIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { IconButton, Select } from "../../ui";
import { PAGE_SIZES, type PageSize, type TableRows } from "./use-table-rows";

interface TableFooterProps {
  table: TableRows;
  /** After a step to another page, which begins at its top */
  onTurned: () => void;
}

/** Which part of the meetings is shown, and the way to the others. */
export function TableFooter({ table, onTurned }: TableFooterProps) {
  const t = useTranslations("common.sessions");
  const sizeId = useId();
  const { rows, total, offset, page, pageCount, pageSize, setPageSize, goTo } = table;
  const turnTo = (next: number) => {
    goTo(next);
    onTurned();
  };
  return (
    <footer className="num flex flex-wrap items-center gap-x-4 gap-y-2 border-ink-200 border-t py-2 pr-2.5 pl-5 text-ink-600 text-xs">
      <span aria-live="polite">
        {t("pageSummary", { total, from: total && offset + 1, to: offset + rows.length })}
      </span>
      <span className="ml-auto flex items-center gap-2">
        <span id={sizeId}>{t("meetingsPerPage")}</span>
        <Select
          controlSize="sm"
          aria-labelledby={sizeId}
          className="w-18"
          value={pageSize}
          onChange={(event) => setPageSize(Number(event.target.value) as PageSize)}
        >
          {PAGE_SIZES.map((size) => (
            <option key={size}>{size}</option>
          ))}
        </Select>
      </span>
      <span className="flex items-center gap-1">
        <span className="pr-1">{t("pageOf", { page, total: pageCount })}</span>
        <IconButton
          label={t("previousPage")}
          size="sm"
          disabled={page === 1}
          onClick={() => turnTo(page - 1)}
        >
          <ChevronLeftIcon size={18} />
        </IconButton>
        <IconButton
          label={t("nextPage")}
          size="sm"
          disabled={page === pageCount}
          onClick={() => turnTo(page + 1)}
        >
          <ChevronRightIcon size={18} />
        </IconButton>
      </span>
    </footer>
  );
}
