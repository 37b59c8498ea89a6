import { bringIntoView } from "../../lib/bring-into-view";
import { useTranslations } from "../../messages";
import { Notice } from "./notice";
import { NoticeAction } from "./notice-action";

interface ChangedElsewhereProps {
  /** The stored words that differ from those on the screen; null when there are none any more */
  theirs: string | null;
  onKeepMine: () => void;
  onTakeTheirs: () => void;
}

/** The same words were changed here and in another window: the member says which of them stay. */
export function ChangedElsewhere({ theirs, onKeepMine, onTakeTheirs }: ChangedElsewhereProps) {
  const t = useTranslations("common.adminInteraction.changedElsewhere");
  return (
    <div ref={bringIntoView}>
      <Notice
        tone="warn"
        announce="alert"
        actions={
          <>
            <NoticeAction onClick={onKeepMine}>{t("mine")}</NoticeAction>
            <NoticeAction onClick={onTakeTheirs}>
              {t(theirs === null ? "stayDeleted" : "theirs")}
            </NoticeAction>
          </>
        }
      >
        <p>{t(theirs === null ? "deleted" : "title")}</p>
        <p dir="auto" className="wrap-anywhere mt-1 max-h-40 overflow-auto whitespace-pre-line text-ink-900">
          {theirs}
        </p>
      </Notice>
    </div>
  );
}
