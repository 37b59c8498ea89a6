import { SEARCH_MAX_LENGTH } from "@rurove/api-client/resources/search";
import type { TranscriptSearchMatch } from "@rurove/api-client/resources/transcript";
import { clsx } from "clsx";
import { type KeyboardEvent, useEffectEvent, useLayoutEffect, useRef } from "react";
import { ChevronDownIcon, ChevronUpIcon, CloseIcon, ListIcon, SearchIcon } from "../../icons";
import { isComposing } from "../../lib/is-composing";
import { useTranslations } from "../../messages";
import { Button } from "../../ui";
import { openLayer, takeLayerOrder } from "../../ui/layers/open-layers";
import { searchCountLabel, searchObstacle } from "./search-count-label";
import { TranscriptSearchResultList } from "./search-result-list";
import { focusResults } from "./search-results";
import { SearchToolButton } from "./search-tool-button";
import { stepSearch } from "./step-search";
import { usePlaceInHeader } from "./use-place-in-header";
import type { TranscriptSearchView } from "./use-transcript-search";

const PLACES = {
  /** Over the header of the page */
  header: "absolute z-10",
  inline: "relative w-full max-w-[440px]",
  /** In a row of its own */
  row: "relative mx-2.5 my-2",
};

interface TranscriptSearchPanelProps {
  search: TranscriptSearchView;
  /** Shows the sentence. */
  onSelect: (match: TranscriptSearchMatch) => void;
  placement: keyof typeof PLACES;
  /** Where the results are listed; the page itself shows them beside the transcript when it says nothing. */
  list?: "drop" | "below";
  className?: string;
  listClassName?: string;
}

/** The search bar of wide windows: words, place in the results, steps, list. */
export function TranscriptSearchPanel({
  search,
  onSelect,
  placement,
  list,
  className,
  listClassName,
}: TranscriptSearchPanelProps) {
  const t = useTranslations("common.transcriptSearch");
  const bar = useRef<HTMLElement>(null);
  const { open, close, matches, inputRef, query } = search;
  const isSearching = query.trim() !== "";
  const canStep = isSearching && !search.error && matches.length > 0;

  usePlaceInHeader(bar, search.triggerRef, open && placement === "header");
  useEscape(open, close);
  useLayoutEffect(() => {
    if (!open) return;
    inputRef.current?.focus({ preventScroll: true });
    inputRef.current?.select();
  }, [open, inputRef]);

  const choose = (match: TranscriptSearchMatch) => {
    search.select(match);
    onSelect(match);
  };
  const step = (direction: 1 | -1) => {
    if (canStep) void stepSearch(search, direction, choose);
  };
  const onKeyDown = (event: KeyboardEvent) => {
    if (isComposing(event.nativeEvent)) return;
    if (event.key === "Enter") {
      event.preventDefault();
      step(event.shiftKey ? -1 : 1);
    } else if (event.key === "ArrowDown" && search.listOpen) {
      event.preventDefault();
      focusResults(search);
    }
  };
  const hasFailed = search.error && matches.length === 0;

  const panel = (
    <search
      ref={bar}
      id={search.panelId}
      aria-label={t("open")}
      inert={!open}
      className={clsx(
        "@container flex h-tool items-center gap-0.5 rounded-control border border-ink-300 bg-surface pr-[3px] pl-[11px]",
        "focus-within:border-brand-600 focus-within:ring-1 focus-within:ring-brand-600",
        // Closed it is still seen for a moment, as it fades.
        "transition-[opacity,display] transition-discrete duration-150 starting:opacity-0",
        !open && "hidden opacity-0",
        PLACES[placement],
        className,
      )}
    >
      <SearchIcon className="text-ink-500" />
      <input
        ref={inputRef}
        type="text"
        aria-label={t("open")}
        placeholder={t("placeholder")}
        autoComplete="off"
        maxLength={SEARCH_MAX_LENGTH}
        value={query}
        onChange={(event) => search.setQuery(event.target.value)}
        onKeyDown={onKeyDown}
        className="h-full min-w-12 flex-1 bg-transparent px-2 outline-none placeholder:text-ink-500"
      />
      <output
        aria-live="polite"
        className={clsx("num whitespace-nowrap pr-1.5 text-ink-600 text-xs", hasFailed && "sr-only")}
      >
        {searchObstacle(search, t) ?? searchCountLabel(search, t)}
      </output>
      {hasFailed && (
        <Button type="button" size="sm" onClick={search.retry}>
          {t("retry")}
        </Button>
      )}
      <SearchToolButton
        label={t("previous")}
        tip={t("previousTip")}
        shortcut="Shift+Enter"
        disabled={!canStep}
        onClick={() => step(-1)}
      >
        <ChevronUpIcon />
      </SearchToolButton>
      <SearchToolButton
        label={t("next")}
        tip={t("nextTip")}
        shortcut="Enter"
        disabled={!canStep}
        onClick={() => step(1)}
      >
        <ChevronDownIcon />
      </SearchToolButton>
      <SearchToolButton
        label={t("list")}
        tip={search.listOpen ? null : t("listTip")}
        expanded={search.listOpen}
        controls={search.listId}
        onClick={() => search.setListOpen(!search.listOpen)}
        className="inline-flex w-auto items-center gap-1.5 px-2 font-medium"
      >
        <ListIcon />
        <span className="@max-[380px]:hidden">{t("list")}</span>
      </SearchToolButton>
      <SearchToolButton label={t("close")} tip={t("closeTip")} shortcut="Escape" onClick={close}>
        <CloseIcon />
      </SearchToolButton>
      {list === "drop" && (
        <TranscriptSearchResultList
          search={search}
          onSelect={onSelect}
          placement="drop"
          className={listClassName}
        />
      )}
    </search>
  );
  if (list !== "below") return panel;
  return (
    <>
      {panel}
      <TranscriptSearchResultList
        search={search}
        onSelect={onSelect}
        placement="below"
        className={listClassName}
      />
    </>
  );
}

/** Wherever the focus is, unless something above the page is open. */
function useEscape(isOn: boolean, close: () => void): void {
  const closeLatest = useEffectEvent(close);
  useLayoutEffect(() => {
    if (!isOn) return;
    return openLayer(
      { order: takeLayerOrder(), elements: () => [], onEscape: () => closeLatest() },
      document,
    );
  }, [isOn]);
}
