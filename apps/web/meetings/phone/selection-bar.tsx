import { useId } from "react";
import { CloseIcon } from "../../icons";
import type { BulkActions } from "../../meeting-actions/use-bulk-actions";
import { useTranslations } from "../../messages";
import { Button, IconButton, Notice, PhoneActionBar } from "../../ui";

interface SelectionBarProps {
  count: number;
  bulk: BulkActions;
  onEnd: () => void;
}

/** What can be done to the chosen meetings, within reach of the thumb. */
export function SelectionBar({ count, bulk, onEnd }: SelectionBarProps) {
  const t = useTranslations("common.sessions");
  const noteId = useId();
  return (
    // The record button of the navigation stands out into the space below.
    <PhoneActionBar label={t("selectedCount", { count })} className="mt-3 flex-wrap pb-7">
      {bulk.errorCode && (
        <div className="w-full">
          <Notice tone="danger" announce="alert">
            {t("actionFailed", { code: bulk.errorCode })}
          </Notice>
        </div>
      )}
      <IconButton label={t("phone.endSelection")} size="lg" onClick={onEnd}>
        <CloseIcon size={20} />
      </IconButton>
      <span aria-live="polite" className="num flex-1">
        {t("selectedCount", { count })}
      </span>
      {bulk.actions.map(({ id, label, allowed, reason, run }) => (
        <Button
          key={id}
          type="button"
          size="lg"
          variant={id === "delete" ? "danger" : undefined}
          aria-label={label}
          aria-describedby={reason && `${noteId}-${id}`}
          disabled={!allowed || bulk.isBusy}
          onClick={run}
        >
          {t(id === "delete" ? "delete" : "move")}
        </Button>
      ))}
      {bulk.actions.map(
        ({ id, reason }) =>
          reason && (
            <p key={id} id={`${noteId}-${id}`} className="phrase w-full text-ink-600 text-xs">
              {reason}
            </p>
          ),
      )}
    </PhoneActionBar>
  );
}
