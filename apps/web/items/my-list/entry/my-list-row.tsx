import type { SavedItem } from "@rurove/api-client/resources/items";
import { clsx } from "clsx";
import { useRef } from "react";
import { useLocale } from "use-intl";
import { BookmarkIcon, ChevronDownIcon, DocumentIcon, PencilIcon, SendIcon } from "../../../icons";
import { reviewPath } from "../../../lib/paths";
import { spokenLanguage } from "../../../lib/spoken-language";
import { useTranslations } from "../../../messages";
import { navigateTo } from "../../../navigation/hash-router";
import { Badge, isEscape, PopoverMenu } from "../../../ui";
import type { MyList } from "../use-my-list";
import { DueCell } from "./due-cell";
import { EntryDetails } from "./entry-details";
import { EntryTick } from "./entry-tick";

interface MyListRowProps {
  row: SavedItem;
  today: string;
  list: MyList;
  /** Null while it is closed */
  open: { atMemo: boolean } | null;
  onOpen: (atMemo: boolean) => void;
  onClose: () => void;
}

/** The memo stands beside the title, and what the minutes say opens at the same edge. */
const TWO_COLUMNS = "2xl:grid-cols-[minmax(0,5fr)_minmax(0,4fr)] 2xl:gap-x-6";

export function MyListRow({ row, today, list, open, onOpen, onClose }: MyListRowProps) {
  const t = useTranslations("common.myList");
  const locale = useLocale();
  const title = useRef<HTMLButtonElement>(null);
  const motion = list.motions[row.id];
  const detailsId = `my-list-details-${row.id}`;
  const titleId = `my-list-title-${row.id}`;
  const { id: item, session_id, minutes_version: version } = row;
  const close = () => {
    onClose();
    title.current?.focus();
  };
  return (
    <li
      className={clsx(
        "grid transition-[grid-template-rows,opacity] duration-260",
        motion === "leaving" ? "grid-rows-[0fr] overflow-hidden opacity-0" : "grid-rows-[1fr]",
        open ? "bg-ink-50 shadow-[inset_3px_0_var(--color-brand-600)]" : "hover:bg-ink-50",
      )}
    >
      <div
        className={clsx(
          "grid min-h-0 grid-cols-[44px_minmax(0,1fr)_minmax(104px,max-content)_32px] items-start gap-x-2 pr-3 2xl:gap-x-3 [&>*]:min-h-13",
          motion === "leaving" && "overflow-hidden",
        )}
      >
        <EntryTick
          row={row}
          motion={motion}
          onToggle={(byKeyboard) => {
            if (open) onClose();
            void list.toggleDone(row, byKeyboard);
          }}
        />
        <button
          ref={title}
          type="button"
          aria-expanded={open !== null}
          aria-controls={open ? detailsId : undefined}
          title={row.title}
          onClick={() => (open ? onClose() : onOpen(false))}
          className={clsx(
            "grid min-w-0 content-center py-1.25 text-left -outline-offset-2",
            !open && TWO_COLUMNS,
          )}
        >
          <span
            className={clsx(
              "flex min-w-0 items-center gap-2 font-medium",
              motion === "pressing" ? "text-ink-500 line-through" : row.done_at && "text-ink-600",
            )}
          >
            <span id={titleId} lang={spokenLanguage(row.title)} className={open ? undefined : "truncate"}>
              {row.title}
            </span>
            {row.has_newer_version && <Badge tone="warn">{t("meta.newer")}</Badge>}
            <ChevronDownIcon className={clsx("text-ink-400 transition-[rotate]", open && "rotate-180")} />
          </span>
          {row.memo && !open && (
            <span
              className={clsx(
                "flex min-w-0 items-center gap-1.25 text-ink-600 text-xs",
                motion && "opacity-50",
              )}
            >
              <PencilIcon size={12} className="text-ink-400" />
              <span className="truncate">{row.memo}</span>
            </span>
          )}
        </button>
        <div className={clsx("grid items-center justify-items-end", motion && "opacity-50")}>
          <DueCell row={row} today={today} edits={list.editsOf(row)} onFailed={list.notice.showError} />
        </div>
        <div className="grid items-center">
          <PopoverMenu
            label={t("menu.label")}
            describedBy={titleId}
            items={[
              {
                key: "edit",
                label: t("menu.edit"),
                lead: <PencilIcon />,
                onSelect: () => onOpen(true),
              },
              {
                key: "source",
                label: t("menu.source"),
                lead: <DocumentIcon />,
                onSelect: () => navigateTo(reviewPath(locale, session_id, { version, item })),
              },
              ...(row.has_newer_version
                ? [
                    {
                      key: "latest",
                      label: t("menu.latest"),
                      lead: <DocumentIcon />,
                      onSelect: () => navigateTo(reviewPath(locale, session_id, { item: row.document_key })),
                    },
                  ]
                : []),
              {
                key: "send",
                label: t("menu.send"),
                lead: <SendIcon />,
                onSelect: (button) => list.send(row, button),
              },
              {
                key: "remove",
                label: t("menu.remove"),
                lead: <BookmarkIcon />,
                danger: true,
                separate: true,
                onSelect: () => {
                  if (open) onClose();
                  void list.remove(row, false);
                },
              },
            ]}
          />
        </div>
        {open && (
          <section
            id={detailsId}
            aria-label={t("expand.region", { title: row.title })}
            onKeyDown={({ nativeEvent }) => isEscape(nativeEvent) && close()}
            className="col-span-3 col-start-2 pr-3 pb-5 2xl:col-end-3 2xl:pr-0"
          >
            {row.detail && <p className="mb-3 whitespace-pre-line pr-30 text-ink-700">{row.detail}</p>}
            <div className={clsx("grid gap-x-8 gap-y-3 min-[1024px]:grid-cols-2", TWO_COLUMNS)}>
              <EntryDetails row={row} list={list} memoVisit={open.atMemo ? open : undefined} />
            </div>
          </section>
        )}
      </div>
    </li>
  );
}
