import type { RefObject } from "react";
import { FlagIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { AnchoredPopover, Button } from "../../ui";
import { MarksList, type MarksListProps } from "./marks-list";

interface MarksPopupProps extends MarksListProps {
  id: string;
  open: boolean;
  onClose: () => void;
  triggerRef: RefObject<HTMLElement | null>;
}

/** What was marked, below its trigger in wide windows. */
export function MarksPopup({ id, open, onClose, triggerRef, ...list }: MarksPopupProps) {
  const t = useTranslations("common.transcriptMarks");
  const count = list.marks.marks.length;
  if (!open || !triggerRef.current) return null;
  return (
    <AnchoredPopover anchor={triggerRef.current} id={id} label={t("list")} width={460} onClose={onClose}>
      <div className="grid grid-cols-[auto_minmax(0,1fr)_auto] items-center gap-x-2 pt-2.5 pr-2 pb-2 pl-3.5">
        <FlagIcon filled className="text-mark-line" />
        <h2 className="font-semibold">
          {t("list")}
          {count > 0 && <span className="num ml-2 font-normal text-ink-600">{t("count", { n: count })}</span>}
        </h2>
        <Button
          type="button"
          variant="ghost"
          size="sm"
          data-autofocus=""
          className="row-span-2"
          onClick={onClose}
        >
          {t("close")}
        </Button>
        <p className="col-start-2 text-ink-600 text-xs">{t("private")}</p>
      </div>
      <div className="scroller-1.5 max-h-[147px] pb-1.5">
        <MarksList {...list} />
      </div>
    </AnchoredPopover>
  );
}
