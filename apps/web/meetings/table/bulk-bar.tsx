import { clsx } from "clsx";
import { useId } from "react";
import { useTranslations } from "../../messages";
import { Button } from "../../ui";
import type { useBulkAction } from "../actions/use-bulk-action";

interface BulkBarProps {
  count: number;
  bulk: ReturnType<typeof useBulkAction>;
  className: string;
}

/** What can be done to the chosen meetings. */
export function BulkBar({ count, bulk, className }: BulkBarProps) {
  const t = useTranslations("common.sessions");
  const noteId = useId();
  const { can, isBusy, open } = bulk;
  return (
    <div className={clsx("flex items-center gap-x-3 bg-surface", className)}>
      <span aria-live="polite" className="num whitespace-nowrap font-semibold text-xs">
        {t("selectedCount", { count })}
      </span>
      <Button
        type="button"
        size="sm"
        disabled={!can.move || isBusy}
        aria-describedby={can.move ? undefined : noteId}
        onClick={() => open("move")}
      >
        {t("moveSelected", { count })}
      </Button>
      <Button
        type="button"
        size="sm"
        variant="danger"
        disabled={!can.delete || isBusy}
        onClick={() => open("delete")}
      >
        {t("deleteSelected", { count })}
      </Button>
      {!can.move && (
        <span id={noteId} className="phrase min-w-0 flex-1 text-ink-600 text-xs leading-4">
          {t("moveSelectionBlocked")}
        </span>
      )}
    </div>
  );
}
