import { useId } from "react";
import { ExternalLinkIcon } from "../icons";
import { useTranslations } from "../messages";
import { AppLink } from "../navigation/app-link";
import { Modal, SearchField, Skeleton, TabBar } from "../ui";
import { FoundRow } from "./found-row";
import { MarkedText } from "./marked-text";
import { RowColumns } from "./row-columns";
import { hasPages, SearchPager } from "./search-pager";
import { SearchState } from "./search-state";
import { SearchStatus } from "./search-status";
import { SEARCH_KINDS } from "./search-view";
import type { Finder } from "./use-finder";
import { useHelpPlace } from "./use-help-place";
import { useRowLink } from "./use-row-link";

interface SearchModalProps {
  finder: Finder;
  onClose: () => void;
  returnFocus: HTMLElement | null;
}

export function SearchModal({ finder, onClose, returnFocus }: SearchModalProps) {
  const t = useTranslations("settings.search");
  const { view, change, field, isLoading, foundRows } = finder;
  const panelId = useId();
  const rowLink = useRowLink(finder);
  return (
    <Modal
      size="finder"
      title={t("title")}
      closeLabel={t("close")}
      onClose={onClose}
      returnFocus={returnFocus}
      footer={hasPages(finder) && <SearchPager finder={finder} onTurn={(offset) => change({ offset })} />}
    >
      <div className="flex-none px-6 pt-0.5">
        <SearchField
          {...field}
          data-autofocus=""
          label={t("query")}
          placeholder={t("placeholder")}
          aria-controls={panelId}
          wrapperClassName="w-full"
          className="mb-1.5 h-control text-md"
        />
        <TabBar
          value={view.kind}
          onChange={(kind) => change({ kind })}
          items={SEARCH_KINDS.map((id) => ({ id, label: t(`kind.${id}`) }))}
          aria={{ label: t("scope"), panelId }}
          right={<SearchStatus finder={finder} />}
          scrollHint="surface"
        />
      </div>
      <div id={panelId} data-surface-body="" className="scroller-3 min-h-88 flex-1 pt-5 pb-4">
        {isLoading ? (
          <Loading />
        ) : foundRows.length > 0 ? (
          <div role="listbox" aria-label={t("title")}>
            {foundRows.map((row) => (
              <FoundRow key={row.found.id} found={row.found} {...rowLink(row)} />
            ))}
          </div>
        ) : (
          <div className="px-3">
            <SearchState finder={finder} />
          </div>
        )}
        <HelpRows finder={finder} />
      </div>
    </Modal>
  );
}

/** The full height: what stands below stays where it is, or comes into sight only with the answer. */
const Loading = () => (
  <>
    {Array.from({ length: 10 }, (_, row) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: they are all alike
      <div key={row} className="grid grid-cols-[92px_minmax(0,1fr)] gap-x-3 px-3 pt-3 pb-4.5">
        <Skeleton className="h-5 w-14" />
        <div className="grid gap-2">
          <Skeleton className="h-3.5 w-1/2" />
          <Skeleton className="h-3.5 w-11/12" />
          <Skeleton className="h-3.5 w-1/3" />
        </div>
      </div>
    ))}
  </>
);

function HelpRows({ finder }: { finder: Finder }) {
  const help = useTranslations("help");
  const placeOf = useHelpPlace();
  const rowLink = useRowLink(finder);
  const { helpRows } = finder;
  if (!helpRows.length) return null;
  return (
    <section className="relative mt-2.5 pt-2.5 before:absolute before:inset-x-3 before:top-0 before:h-px before:bg-ink-200">
      <h3 className="phrase absolute top-5.25 left-3 w-23 text-ink-600 text-xs">
        {help("search.globalGroup")}
      </h3>
      <span role="status" className="sr-only">
        {help("search.resultCount", { count: helpRows.length })}
      </span>
      <div role="listbox" aria-label={help("search.globalGroup")}>
        {helpRows.map((row) => (
          <AppLink key={row.help.path} {...rowLink(row)}>
            <RowColumns
              name={
                <>
                  {row.help.title}
                  <ExternalLinkIcon size={14} className="ml-1.5 inline text-ink-500" />
                  <span className="sr-only"> — {help("opensInNewTab")}</span>
                </>
              }
              text={<MarkedText text={row.help.snippet} marks={row.help.marks} />}
              place={placeOf(row.help)}
            />
          </AppLink>
        ))}
      </div>
    </section>
  );
}
