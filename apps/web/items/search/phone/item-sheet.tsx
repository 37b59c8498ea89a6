import type { FoundItem } from "@rurove/api-client/resources/items";
import { useLocale } from "use-intl";
import { useDisplayTimeZone } from "../../../lib/format";
import { reviewPath } from "../../../lib/paths";
import { dateInTimeZone } from "../../../lib/time-zone";
import { useTranslations } from "../../../messages";
import { AppLink } from "../../../navigation/app-link";
import { formatDueDate } from "../../../saved-items/due-dates";
import { SaveItemToggle } from "../../../saved-items/save-item-toggle";
import { Badge, BottomSheet, buttonLook } from "../../../ui";
import { FactList } from "../../list/fact-list";
import { meetingTimeOf, peopleOf, sourceOf } from "../../list/item-facts";
import type { SavedChange } from "./item-card";

interface ItemSheetProps {
  item: FoundItem;
  returnFocus: HTMLElement;
  onSaved: SavedChange;
  onClose: () => void;
}

/** An item with all that the minutes say about it */
export function ItemSheet({ item, returnFocus, onSaved, onClose }: ItemSheetProps) {
  const t = useTranslations("common");
  const locale = useLocale();
  const zone = useDisplayTimeZone();
  const time = meetingTimeOf(item);
  const { id, session_id, minutes_version: version } = item;
  const dateLabel = item.meeting_at ? t("myList.expand.meetingDate") : t("items.recordedDate").trim();
  return (
    <BottomSheet
      title={t(`items.type.${item.type}`)}
      closeLabel={t("myList.notice.close")}
      returnFocus={returnFocus}
      onClose={onClose}
      footer={
        <div className="grid grid-cols-[auto_minmax(0,1fr)] gap-2">
          <AppLink
            href={reviewPath(locale, session_id, { version, item: id })}
            {...buttonLook({ size: "lg" })}
          >
            {t("myList.menu.source")}
          </AppLink>
          <SaveItemToggle
            look="block"
            itemId={id}
            title={item.title}
            isSaved={item.saved}
            onChange={(isSaved, hasAgreed) => onSaved(item, isSaved, hasAgreed)}
          />
        </div>
      }
    >
      <div className="grid gap-3 divide-y divide-ink-200 *:not-last:pb-3">
        <div className="grid justify-items-start gap-1.5">
          <h3 className="font-semibold text-[0.9375rem] leading-[1.5]">{item.title}</h3>
          {item.no_source_flag && <Badge tone="warn">{t("items.noSource")}</Badge>}
          {item.detail && <p className="whitespace-pre-line text-ink-600">{item.detail}</p>}
        </div>
        <FactList facts={peopleOf(item).map(({ key, value }) => [t(`items.${key}`), value])} />
        <FactList
          facts={[
            [t("myList.expand.meeting"), sourceOf(item)],
            [dateLabel, time && formatDueDate(dateInTimeZone(time, zone), locale, "long")],
            [t("myList.expand.folder"), item.folder_name],
          ]}
        />
      </div>
    </BottomSheet>
  );
}
