import { SEARCH_MAX_LENGTH, type SearchResultItem } from "@rurove/api-client/resources/search";
import { type ChangeEvent, useMemo, useState } from "react";
import { useLocale } from "use-intl";
import { openHelpInBrowser } from "../desktop/open-in-browser";
import { useComposing } from "../lib/use-composing";
import { navigateTo } from "../navigation/hash-router";
import { confirmNavigation } from "../navigation/leaving/confirm-leaving";
import { foundPath } from "./found-path";
import { FRESH_SEARCH, SEARCH_GROUPS, type SearchView } from "./search-view";
import { useHelpHits } from "./use-help-hits";
import { type Row, useRows } from "./use-rows";
import { useSearch } from "./use-search";

const inGroups = (items: readonly SearchResultItem[]) =>
  SEARCH_GROUPS.flatMap((group) => items.filter(({ kind }) => kind === group));

interface FinderOptions {
  /** How the search was left, when the member comes back to it */
  returned: SearchView | null;
  isPhone: boolean;
  /** Before the page of what was found takes the place of this one */
  onLeave: (view: SearchView) => void;
}

/** All that the search does, whatever the width it is shown in. */
export function useFinder({ returned, isPhone, onLeave }: FinderOptions) {
  const locale = useLocale();
  const [view, setView] = useState<SearchView>(returned ?? FRESH_SEARCH);
  const { isComposing, whileComposing } = useComposing();
  const { answer, pages, isLoading, hasFailed, searchNow, retry } = useSearch(view, isComposing);
  const helpHits = useHelpHits(view.kind === "all" ? view.query : "");

  const found = useMemo<readonly SearchResultItem[]>(() => {
    if (!answer) return [];
    return isPhone && view.kind === "all" ? inGroups(answer.items) : answer.items;
  }, [answer, isPhone, view.kind]);
  const foundRows = useMemo(() => found.map((hit) => ({ found: hit })), [found]);
  const helpRows = useMemo(() => helpHits.map((hit) => ({ help: hit })), [helpHits]);

  function open(row: Row): void {
    if ("help" in row) {
      void openHelpInBrowser(row.help.path);
      return;
    }
    const path = foundPath(locale, row.found);
    const go = () => {
      onLeave(view);
      navigateTo(path, isPhone ? "replace" : "push");
    };
    if (confirmNavigation(go)) go();
  }

  const rows = useRows({
    rows: [...foundRows, ...helpRows],
    search: JSON.stringify(view),
    isLoading,
    isPhone,
    searchNow,
    open,
  });

  const change = (part: Partial<SearchView>) => setView((now) => ({ ...now, offset: 0, ...part }));
  return {
    view,
    change,
    answer,
    pages,
    isLoading,
    hasFailed,
    retry,
    foundRows,
    helpRows,
    open,
    rowProps: rows.rowProps,
    field: {
      ...rows.field,
      role: "combobox",
      "aria-expanded": foundRows.length + helpRows.length > 0,
      "aria-autocomplete": "list",
      value: view.query,
      maxLength: SEARCH_MAX_LENGTH,
      enterKeyHint: "search",
      autoComplete: "off",
      onChange: ({ target }: ChangeEvent<HTMLInputElement>) => change({ query: target.value }),
      ...whileComposing,
    } as const,
  };
}

export type Finder = ReturnType<typeof useFinder>;
