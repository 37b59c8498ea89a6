import { SEARCH_MAX_LENGTH } from "@rurove/api-client/resources/search";
import type { TranscriptSearchMatch } from "@rurove/api-client/resources/transcript";
import { clsx } from "clsx";
import { type KeyboardEvent, useEffect, useRef } from "react";
import { CloseIcon } from "../../icons";
import { isComposing } from "../../lib/is-composing";
import { useTranslations } from "../../messages";
import { Button, IconButton, SearchField, useFloatingLayer } from "../../ui";
import { searchCountLabel, searchObstacle } from "./search-count-label";
import { focusResults, SearchResults } from "./search-results";
import { stepSearch } from "./step-search";
import { useThreeResults } from "./use-three-results";
import type { TranscriptSearchView } from "./use-transcript-search";

interface TranscriptSearchPopoverProps {
  search: TranscriptSearchView;
  onSelect: (match: TranscriptSearchMatch) => void;
  className?: string;
}

/** The search of phones, with its results. */
export const TranscriptSearchPopover = (props: TranscriptSearchPopoverProps) =>
  props.search.open && <SearchBox {...props} />;

function SearchBox({ search, onSelect, className }: TranscriptSearchPopoverProps) {
  const t = useTranslations("common.transcriptSearch");
  const box = useRef<HTMLElement>(null);
  const list = useRef<HTMLDivElement>(null);
  const { matches, inputRef, query } = search;
  const isSearching = query.trim() !== "";
  const hasResults = isSearching && !(search.loading && matches.length === 0);

  useFloatingLayer(box, {
    trigger: search.triggerRef,
    onEscape: search.close,
    onPressOutside: () => search.setOpen(false),
  });
  useThreeResults(list, true);
  useEffect(() => inputRef.current?.focus({ preventScroll: true }), [inputRef]);

  const choose = (match: TranscriptSearchMatch) => {
    search.select(match);
    onSelect(match);
  };
  const onKeyDown = (event: KeyboardEvent) => {
    if (isComposing(event.nativeEvent) || !hasResults) return;
    if (event.key === "Enter") {
      event.preventDefault();
      if (matches.length > 0 && !search.error) void stepSearch(search, event.shiftKey ? -1 : 1, choose);
    } else if (event.key === "ArrowDown") {
      event.preventDefault();
      focusResults(search);
    }
  };
  const count = () => {
    const hasUnknown = search.more && search.total === undefined;
    const found = searchCountLabel({ ...search, total: search.total ?? matches.length }, t);
    return hasUnknown ? `${found} · ${t("moreAvailable")}` : found;
  };

  return (
    <search
      ref={box}
      id={search.panelId}
      aria-label={t("open")}
      className={clsx(
        "absolute inset-x-2 top-1 z-20 rounded-float border border-ink-200 bg-surface p-2 shadow-pop",
        className,
      )}
    >
      <div className="flex items-center gap-1">
        <span className="relative min-w-0 flex-1">
          <SearchField
            ref={inputRef}
            label={t("open")}
            placeholder={t("placeholder")}
            autoComplete="off"
            maxLength={SEARCH_MAX_LENGTH}
            value={query}
            onChange={(event) => search.setQuery(event.target.value)}
            onKeyDown={onKeyDown}
            wrapperClassName="w-full"
            className="pr-11"
          />
          {query && (
            <IconButton
              label={t("clear")}
              size="lg"
              className="absolute top-0 right-0"
              onClick={() => {
                search.setQuery("");
                inputRef.current?.focus({ preventScroll: true });
              }}
            >
              <CloseIcon />
            </IconButton>
          )}
        </span>
        <Button type="button" variant="ghost" size="lg" aria-label={t("close")} onClick={search.close}>
          {t("closeShort")}
        </Button>
      </div>
      <output aria-live="polite" className="num block px-2 pt-1 text-ink-600 text-xs empty:hidden">
        {searchObstacle(search, t) ?? count()}
      </output>
      {hasResults && (
        <div ref={list} id={search.listId} className="relative overflow-auto">
          <SearchResults search={search} onChoose={choose} saysError={matches.length > 0} />
        </div>
      )}
    </search>
  );
}
