import { clsx } from "clsx";
import { useId } from "react";
import type { BulkActions } from "../../meeting-actions/use-bulk-actions";
import { useTranslations } from "../../messages";
import { Button } from "../../ui";

interface BulkBarProps {
  count: number;
  bulk: BulkActions;
  className: string;
}

/** What can be done to the chosen meetings. */
export function BulkBar({ count, bulk, className }: BulkBarProps) {
  const t = useTranslations("common.sessions");
  const noteId = useId();
  const reasons = bulk.actions.flatMap(({ id, reason }) => (reason ? { id, reason } : []));
  return (
    <div className={clsx("flex items-center gap-x-3 bg-surface", className)}>
      <span aria-live="polite" className="num whitespace-nowrap font-semibold text-xs">
        {t("selectedCount", { count })}
      </span>
      {bulk.actions.map(({ id, label, allowed, reason, run }) => (
        <Button
          key={id}
          type="button"
          size="sm"
          variant={id === "delete" ? "danger" : undefined}
          disabled={!allowed || bulk.isBusy}
          aria-describedby={reason && `${noteId}-${id}`}
          onClick={run}
        >
          {label}
        </Button>
      ))}
      {reasons.length > 0 && (
        <span className="phrase min-w-0 flex-1 text-ink-600 text-xs leading-4">
          {reasons.map(({ id, reason }) => (
            <span key={id} id={`${noteId}-${id}`}>
              {reason}
            </span>
          ))}
        </span>
      )}
    </div>
  );
}
