import type { SavedItem } from "@rurove/api-client/resources/items";
import { useLocale } from "use-intl";
import { UnreadWords } from "../../../kept-here/unread-words";
import { useDisplayTimeZone } from "../../../lib/format";
import { dateInTimeZone } from "../../../lib/time-zone";
import { useTranslations } from "../../../messages";
import { formatDueDate } from "../../../saved-items/due-dates";
import { ItemTypeTag } from "../../../ui";
import { FactList } from "../../list/fact-list";
import { meetingTimeOf, peopleOf, sourceOf } from "../../list/item-facts";
import { keptEntryField } from "../kept-entry-field";
import type { MyList } from "../use-my-list";
import { MemoField } from "./memo-field";

interface EntryDetailsProps {
  row: SavedItem;
  list: MyList;
  memoVisit?: object;
}

/** The member's own memo, and what the minutes say */
export function EntryDetails({ row, list, memoVisit }: EntryDetailsProps) {
  const t = useTranslations("common");
  const locale = useLocale();
  const zone = useDisplayTimeZone();
  const time = meetingTimeOf(row);
  return (
    <>
      <div className="grid content-start gap-2">
        <MemoField memo={list.editsOf(row).memo} visit={memoVisit} onLost={list.notice.showError} />
        <UnreadWords place={keptEntryField("memo", row)} />
        <UnreadWords place={keptEntryField("due", row)} />
      </div>
      <div>
        <h3 className="mb-1.5 font-semibold sm:text-xs">{t("myList.expand.info")}</h3>
        <div className="sm:text-xs sm:[&_dl]:gap-y-0.5 sm:[&_dl]:leading-5">
          <FactList
            facts={[
              [
                t("myList.expand.type"),
                <ItemTypeTag key="type" type={row.type}>
                  {t(`items.type.${row.type}`)}
                </ItemTypeTag>,
              ],
              [t("myList.expand.meeting"), sourceOf(row)],
              [
                t("myList.expand.meetingDate"),
                time && formatDueDate(dateInTimeZone(time, zone), locale, "long"),
              ],
              [t("myList.expand.folder"), row.folder_name],
              ...peopleOf(row).map(
                ({ key, value }) =>
                  [t(`myList.expand.${key === "due" ? "recordedDue" : key}`), value] as const,
              ),
            ]}
          />
        </div>
      </div>
    </>
  );
}
