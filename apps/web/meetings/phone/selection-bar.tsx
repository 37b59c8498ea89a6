import { useId } from "react";
import { CloseIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { Button, IconButton, Notice, PhoneActionBar } from "../../ui";
import type { useBulkAction } from "../actions/use-bulk-action";

interface SelectionBarProps {
  count: number;
  bulk: ReturnType<typeof useBulkAction>;
  onEnd: () => void;
}

/** What can be done to the chosen meetings, within reach of the thumb. */
export function SelectionBar({ count, bulk, onEnd }: SelectionBarProps) {
  const t = useTranslations("common.sessions");
  const noteId = useId();
  const { can, isBusy, errorCode, open } = bulk;
  const isMoveBlocked = count > 0 && !can.move;
  return (
    // The record button of the navigation stands out into the space below.
    <PhoneActionBar label={t("selectedCount", { count })} className="mt-3 flex-wrap pb-7">
      {errorCode && (
        <div className="w-full">
          <Notice tone="danger" announce="alert">
            {t("actionFailed", { code: errorCode })}
          </Notice>
        </div>
      )}
      <IconButton label={t("phone.endSelection")} size="lg" onClick={onEnd}>
        <CloseIcon size={20} />
      </IconButton>
      <span aria-live="polite" className="num flex-1">
        {t("selectedCount", { count })}
      </span>
      <Button
        type="button"
        size="lg"
        aria-label={t("moveSelected", { count })}
        aria-describedby={isMoveBlocked ? noteId : undefined}
        disabled={!can.move || isBusy}
        onClick={() => open("move")}
      >
        {t("move")}
      </Button>
      <Button
        type="button"
        size="lg"
        variant="danger"
        aria-label={t("deleteSelected", { count })}
        disabled={!can.delete || isBusy}
        onClick={() => open("delete")}
      >
        {t("delete")}
      </Button>
      {isMoveBlocked && (
        <p id={noteId} className="phrase w-full text-ink-600 text-xs">
          {t("moveSelectionBlocked")}
        </p>
      )}
    </PhoneActionBar>
  );
}
