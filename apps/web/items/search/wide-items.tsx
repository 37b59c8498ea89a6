import { clsx } from "clsx";
import { useTranslations } from "../../messages";
import { ListPage, PageHeader, Panel, TabBar } from "../../ui";
import { ListSkeleton } from "../items-skeleton";
import { ListBody } from "../list/list-body";
import { ListPager } from "../list/list-pager";
import { ItemRow } from "./item-row";
import { ITEM_TABS } from "./items-view";
import { NoItems } from "./no-items";
import { SearchForm } from "./search-form";
import { StatusNote } from "./status-note";
import type { ItemsSearch } from "./use-items-search";
import type { SearchFormState } from "./use-search-form";

interface WideItemsProps {
  search: ItemsSearch;
  form: SearchFormState;
}

export function WideItems({ search, form }: WideItemsProps) {
  const { view, shown, isPending, isPastEnd, change, found, folders } = search;
  const t = useTranslations("common.items");
  const isTyped = shown.tab === "all";
  return (
    <ListPage
      head={
        <>
          {/* As high as the head of My list: the tabs stay where they are on the way between the two. */}
          <div className="min-h-12.5">
            <PageHeader title={t("title")} />
          </div>
          <div className="mb-3">
            <TabBar
              value={view.tab}
              onChange={(tab) => form.search({ tab })}
              items={ITEM_TABS.map((id) => ({ id, label: t(id === "all" ? "tab.all" : `type.${id}`) }))}
              scrollHint="canvas"
              right={
                found.data &&
                found.data.total > 0 && (
                  <span className="num text-ink-600 text-xs 3xl:mr-86">
                    {t("count", { n: found.data.total })}
                  </span>
                )
              }
            />
          </div>
        </>
      }
      tools={<SearchForm form={form} folders={folders} />}
    >
      <ListBody
        answer={found}
        isPending={isPending}
        skeleton={<ListSkeleton />}
        empty={
          !isPastEnd && (
            <Panel>
              <NoItems view={shown} change={change} />
            </Panel>
          )
        }
      >
        {(page) => (
          <Panel className="overflow-clip">
            <ul
              className={clsx(
                "grid divide-y divide-ink-200 max-md:grid-cols-[minmax(0,1fr)_max-content]",
                isTyped
                  ? "md:grid-cols-[max-content_minmax(0,1fr)_max-content] 2xl:grid-cols-[max-content_minmax(0,1fr)_fit-content(13rem)_fit-content(25rem)_max-content]"
                  : "md:grid-cols-[minmax(0,1fr)_max-content] 2xl:grid-cols-[minmax(0,1fr)_fit-content(13rem)_fit-content(25rem)_max-content]",
              )}
            >
              {page.items.map((item) => (
                <ItemRow key={item.id} item={item} isTyped={isTyped} />
              ))}
            </ul>
            <div className="border-ink-200 border-t px-3 py-2">
              <ListPager page={page} onTurn={(offset) => change({ offset })} />
            </div>
          </Panel>
        )}
      </ListBody>
      <StatusNote tab={shown.tab} />
    </ListPage>
  );
}
