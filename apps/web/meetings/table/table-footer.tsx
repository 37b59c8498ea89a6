import { useId } from "react";
import type { Page } from "../../lib/page-of";
import { useTranslations } from "../../messages";
import { Pager, Select } from "../../ui";
import { PAGE_SIZES, type PageSize } from "./use-table-rows";

interface TableFooterProps {
  page: Page<unknown>;
  onTurn: (page: number) => void;
  pageSize: PageSize;
  onPageSize: (size: PageSize) => void;
}

/** Which part of the meetings is shown, and the way to the others. */
export function TableFooter({ page, onTurn, pageSize, onPageSize }: TableFooterProps) {
  const t = useTranslations("common.sessions");
  const sizeId = useId();
  const { rows, total, offset, pageCount } = page;
  return (
    <footer className="num flex flex-wrap items-center gap-x-4 gap-y-2 border-ink-200 border-t py-2 pr-2.5 pl-5 text-ink-600 text-xs">
      <span>{t("pageSummary", { total, from: total && offset + 1, to: offset + rows.length })}</span>
      <span className="ml-auto flex items-center gap-2">
        <span id={sizeId}>{t("meetingsPerPage")}</span>
        <Select
          controlSize="sm"
          aria-labelledby={sizeId}
          className="w-18"
          value={pageSize}
          onChange={(event) => onPageSize(Number(event.target.value) as PageSize)}
        >
          {PAGE_SIZES.map((size) => (
            <option key={size}>{size}</option>
          ))}
        </Select>
      </span>
      <Pager
        compact
        label={t("home")}
        page={page.page}
        pageCount={pageCount}
        onTurn={onTurn}
        previousLabel={t("previousPage")}
        nextLabel={t("nextPage")}
      >
        {t("pageOf", { page: page.page, total: pageCount })}
      </Pager>
    </footer>
  );
}
