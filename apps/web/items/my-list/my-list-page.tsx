import { useRef } from "react";
import { SendToMenu } from "../../delivery/send-to-menu/send-to-menu";
import { useIsPhone } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { ListPage, PageHeader, Snackbar, TabBar, useKeptFocus } from "../../ui";
import { ListSkeleton } from "../items-skeleton";
import { ListBody } from "../list/list-body";
import { ListPager } from "../list/list-pager";
import { useLastPage } from "../list/use-last-page";
import { FilterBar } from "./filters/filter-bar";
import { PhoneFilters } from "./filters/phone-filters";
import { startOf } from "./my-list-view";
import { NothingListed } from "./nothing-listed";
import { PhoneRows } from "./phone/phone-rows";
import { type LoadedMyList, useMyList } from "./use-my-list";
import { WideRows } from "./wide-rows";

const TABS = ["open", "done"] as const;

/** What the member keeps for himself, until it is done */
export function MyListPage(loaded: LoadedMyList) {
  const list = useMyList(loaded);
  const { view, shown, change, isPending, sending } = list;
  const t = useTranslations("common");
  const isPhone = useIsPhone();
  const { data } = list.list;
  const Rows = isPhone ? PhoneRows : WideRows;

  const isPastEnd = useLastPage(data, list);
  const area = useRef<HTMLDivElement>(null);
  useKeptFocus(area);

  return (
    <div ref={area}>
      <ListPage
        head={
          <>
            {isPhone ? (
              <h1 className="sr-only">{t("savedItems.title")}</h1>
            ) : (
              <div className="min-h-12.5">
                <PageHeader title={t("savedItems.title")} count={t("myList.description")} />
              </div>
            )}
            <div className="max-sm:px-4 3xl:mb-3">
              <TabBar
                value={view.tab}
                onChange={(tab) => tab !== view.tab && change(startOf(tab))}
                items={TABS.map((id) => ({
                  id,
                  label: t(`myList.tabs.${id}`),
                  count: data?.counts[id] ?? 0,
                }))}
                scrollHint="canvas"
              />
            </div>
          </>
        }
        tools={isPhone ? <PhoneFilters list={list} /> : <FilterBar list={list} />}
      >
        <ListBody
          answer={list.list}
          isPending={isPending}
          skeleton={<ListSkeleton />}
          empty={!isPastEnd && <NothingListed view={shown} change={change} />}
        >
          {(page) => (
            <div {...list.pointer}>
              <Rows list={list} page={page}>
                <ListPager page={page} onTurn={(offset) => change({ offset })} />
              </Rows>
            </div>
          )}
        </ListBody>
      </ListPage>
      {sending && (
        <SendToMenu
          sessionId={sending.row.session_id}
          version={sending.row.minutes_version}
          anchor={sending.opener}
          initialItemIds={[sending.row.id]}
          onClose={list.endSending}
        />
      )}
      <Snackbar {...list.notice.bar} touch={isPhone} wrap={isPhone} overSheets={isPhone} />
    </div>
  );
}
