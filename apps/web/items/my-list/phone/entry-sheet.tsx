import type { SavedItem } from "@rurove/api-client/resources/items";
import { useRef } from "react";
import { useLocale } from "use-intl";
import { BookmarkIcon, CheckIcon, DocumentIcon, SendIcon } from "../../../icons";
import { useDisplayTimeZone } from "../../../lib/format";
import { reviewPath } from "../../../lib/paths";
import { dateInTimeZone } from "../../../lib/time-zone";
import { useTranslations } from "../../../messages";
import { AppLink } from "../../../navigation/app-link";
import { formatDueDate } from "../../../saved-items/due-dates";
import {
  BottomSheet,
  Button,
  MenuRow,
  MenuRowContent,
  menuRowLook,
  Notice,
  noticeActionLook,
  truncateTitle,
} from "../../../ui";
import { EntryDetails } from "../entry/entry-details";
import type { MyList } from "../use-my-list";
import { DueSetter } from "./due-setter";

interface EntrySheetProps {
  row: SavedItem;
  today: string;
  list: MyList;
  returnFocus: HTMLElement;
  /** Told as the sheet closes */
  onDueChanged: (day: string) => void;
  onClose: () => void;
}

/** An entry with everything that can be done with it */
export function EntrySheet({ row, today, list, returnFocus, onDueChanged, onClose }: EntrySheetProps) {
  const t = useTranslations("common");
  const locale = useLocale();
  const zone = useDisplayTimeZone();
  const { id, session_id, minutes_version: version, done_at } = row;

  /** What follows has more to tell than the date. */
  const isLeaving = useRef(false);
  const closeFor = (act: () => Promise<void>) => {
    isLeaving.current = true;
    onClose();
    void act();
  };
  const tellDue = (day: string) => {
    if (isLeaving.current) return;
    onDueChanged(day);
    const title = truncateTitle(row.title);
    list.notice.show({
      message: day
        ? t("myList.notice.dueSet", { title, date: formatDueDate(day, locale) })
        : t("myList.notice.dueCleared", { title }),
    });
  };

  return (
    <BottomSheet
      tall
      title={t(`items.type.${row.type}`)}
      closeLabel={t("myList.notice.close")}
      returnFocus={returnFocus}
      onClose={onClose}
      footer={
        <Button
          type="button"
          variant="primary"
          size="lg"
          className="w-full"
          onClick={({ detail }) => closeFor(() => list.toggleDone(row, detail === 0))}
        >
          <CheckIcon />
          {t(done_at ? "myList.tick.markOpen" : "myList.tick.markDone")}
        </Button>
      }
    >
      <div className="grid gap-4 divide-y divide-ink-200 *:not-last:pb-4">
        <div className="grid gap-1.5">
          <h3 className="font-semibold text-md">{row.title}</h3>
          {row.has_newer_version && (
            <Notice
              tone="warn"
              actions={
                <AppLink
                  href={reviewPath(locale, session_id, { item: row.document_key })}
                  {...noticeActionLook}
                >
                  {t("myList.menu.latest")}
                </AppLink>
              }
            >
              {t("myList.meta.newerNotice")}
            </Notice>
          )}
          {row.detail && <p className="whitespace-pre-line text-ink-700">{row.detail}</p>}
        </div>
        {done_at ? (
          <p className="num">
            {t("myList.dueCell.doneOn", {
              date: formatDueDate(dateInTimeZone(done_at, zone), locale, "long"),
            })}
          </p>
        ) : (
          <DueSetter
            row={row}
            today={today}
            edits={list.editsOf(row)}
            onSet={tellDue}
            onFailed={list.notice.showError}
          />
        )}
        <EntryDetails row={row} list={list} />
        <div>
          <AppLink href={reviewPath(locale, session_id, { version, item: id })} {...menuRowLook({})}>
            <MenuRowContent lead={<DocumentIcon size={20} />}>{t("myList.menu.source")}</MenuRowContent>
          </AppLink>
          <MenuRow
            lead={<SendIcon size={20} />}
            onClick={() => {
              onClose();
              list.send(row, returnFocus);
            }}
          >
            {t("myList.menu.send")}
          </MenuRow>
          <MenuRow
            danger
            lead={<BookmarkIcon size={20} />}
            onClick={({ detail }) => closeFor(() => list.remove(row, detail === 0))}
          >
            {t("myList.menu.remove")}
          </MenuRow>
        </div>
      </div>
    </BottomSheet>
  );
}
