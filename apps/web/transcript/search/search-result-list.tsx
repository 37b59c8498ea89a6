import type { TranscriptSearchMatch } from "@rurove/api-client/resources/transcript";
import { clsx } from "clsx";
import { useRef } from "react";
import { CloseIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { IconButton } from "../../ui";
import { searchCountLabel } from "./search-count-label";
import { SearchResults } from "./search-results";
import { useThreeResults } from "./use-three-results";
import type { TranscriptSearchView } from "./use-transcript-search";

const PLACES = {
  /** Paper of its own beside the transcript */
  column: "flex flex-col overflow-hidden rounded-card border border-ink-200 bg-surface shadow-card",
  /** Floats below the bar */
  drop: "absolute inset-x-0 top-full z-10 mt-1.5 flex max-h-[22.5rem] flex-col overflow-hidden rounded-float border border-ink-200 bg-surface shadow-pop",
  /** Between the bar and the transcript */
  below: "border-ink-200 border-b",
};

interface TranscriptSearchResultListProps {
  search: TranscriptSearchView;
  onSelect: (match: TranscriptSearchMatch) => void;
  placement: keyof typeof PLACES;
  className?: string;
}

export function TranscriptSearchResultList({
  search,
  onSelect,
  placement,
  className,
}: TranscriptSearchResultListProps) {
  const t = useTranslations("common.transcriptSearch");
  const list = useRef<HTMLDivElement>(null);
  const isShown = search.open && search.listOpen;
  const isBelow = placement === "below";
  useThreeResults(list, isShown && isBelow, 12);
  if (!isShown) return null;

  const { matches, inputRef } = search;
  const isSearching = search.query.trim() !== "";
  const focusInput = () => inputRef.current?.focus({ preventScroll: true });
  const choose = (match: TranscriptSearchMatch) => {
    search.select(match);
    onSelect(match);
    focusInput();
  };
  const hint = () => {
    if (!isSearching) return t("listHint");
    if (matches.length > 0 || search.error) return null;
    if (search.loadingHistory) return t("loadingHistory");
    return t(search.loading ? "loading" : "noMatches");
  };

  return (
    <section id={search.listId} aria-label={t("results")} className={clsx(PLACES[placement], className)}>
      {!isBelow && (
        <header className="flex flex-none items-center gap-2 pt-2 pr-2 pb-1 pl-[18px]">
          <h2 className="font-semibold">{t("results")}</h2>
          {isSearching && matches.length > 0 && (
            <span className="num text-ink-600">{searchCountLabel({ ...search, selectedId: null }, t)}</span>
          )}
          <IconButton
            label={t("listClose")}
            size="sm"
            className="ml-auto"
            onClick={() => {
              search.setListOpen(false);
              focusInput();
            }}
          >
            <CloseIcon />
          </IconButton>
        </header>
      )}
      <div ref={list} className={clsx("scroller-2 relative min-h-0 pb-1", !isBelow && "flex-1")}>
        {hint() && <p className="phrase px-2.5 py-2 text-ink-600">{hint()}</p>}
        {isSearching && <SearchResults search={search} onChoose={choose} onLeave={focusInput} saysError />}
      </div>
    </section>
  );
}
