import type { TranscriptSearchMatch } from "@rurove/api-client/resources/transcript";
import { type KeyboardEvent, useEffect, useRef } from "react";
import { useTranslations } from "../../messages";
import { Badge, Button } from "../../ui";
import { HighlightedText } from "../sentence/highlighted-text";
import { SentenceTime } from "../sentence/sentence-time";
import { matchedTextSide } from "./local-matches";
import { searchSnippet } from "./search-snippet";
import type { TranscriptSearchView } from "./use-transcript-search";

/** From the field into the list of results, wherever the page shows that: to the chosen one, else to the first. */
export function focusResults({ listId }: TranscriptSearchView): void {
  const list = document.getElementById(listId);
  const result =
    list?.querySelector<HTMLElement>('[aria-pressed="true"]') ?? list?.querySelector("[aria-pressed]");
  (result as HTMLElement | undefined)?.focus();
}

interface SearchResultsProps {
  search: TranscriptSearchView;
  onChoose: (match: TranscriptSearchMatch) => void;
  /** Arrow up on the first result */
  onLeave?: () => void;
  /** Whether a failure is said here; otherwise it stands elsewhere and here is only the way to repeat it. */
  saysError: boolean;
}

/** What was found, and the way to more of it. */
export function SearchResults({ search, onChoose, onLeave, saysError }: SearchResultsProps) {
  const t = useTranslations("common.transcriptSearch");
  const list = useRef<HTMLDivElement>(null);
  const { matches, selectedId, query } = search;

  const buttons = () => [...(list.current?.querySelectorAll<HTMLElement>("[aria-pressed]") ?? [])];

  // Wherever one steps, the place in the list is seen. Only the list moves, never the page around it.
  // biome-ignore lint/correctness/useExhaustiveDependencies: it reads the chosen result from the page
  useEffect(() => {
    const result = list.current?.querySelector<HTMLElement>('[aria-pressed="true"]');
    const box = list.current?.parentElement;
    if (!result || !box) return;
    const { offsetTop: top, offsetHeight: height } = result;
    box.scrollTop = Math.min(top, Math.max(box.scrollTop, top + height - box.clientHeight));
  }, [selectedId]);

  const onKeyDown = (event: KeyboardEvent) => {
    const step = { ArrowDown: 1, ArrowUp: -1 }[event.key];
    const at = buttons().indexOf(event.target as HTMLElement);
    if (!step || at < 0) return;
    event.preventDefault();
    if (at + step < 0) onLeave?.();
    else buttons()[at + step]?.focus();
  };

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the arrow keys move between the results inside
    <div ref={list} onKeyDown={onKeyDown}>
      {matches.map((match) => (
        <SearchResult
          key={match.id}
          match={match}
          query={query}
          isSelected={match.id === selectedId}
          onChoose={() => onChoose(match)}
        />
      ))}
      {search.error && (
        <div className="flex flex-wrap items-center gap-2 px-2.5 py-2 text-ink-600 text-xs">
          {saysError && <span className="flex-1">{t("error")}</span>}
          <Button type="button" size="sm" onClick={search.retry}>
            {t("retry")}
          </Button>
        </div>
      )}
      {search.more && !search.error && (
        <Button
          type="button"
          variant="ghost"
          className="w-full"
          busy={search.loading || search.loadingMore}
          onMouseDown={(event) => event.preventDefault()}
          onClick={() => void search.loadMore()}
        >
          {t(search.loadingMore ? "loading" : "more")}
        </Button>
      )}
    </div>
  );
}

interface SearchResultProps {
  match: TranscriptSearchMatch;
  query: string;
  isSelected: boolean;
  onChoose: () => void;
}

function SearchResult({ match, query, isSelected, onChoose }: SearchResultProps) {
  const t = useTranslations("common.transcriptSearch");
  const isTranslation = matchedTextSide(match, query) === "translation";
  const text = (isTranslation && match.text_translation) || match.text_original;
  return (
    <button
      type="button"
      aria-pressed={isSelected}
      onClick={onChoose}
      className="group grid w-full grid-cols-[auto_minmax(0,1fr)] gap-x-2 rounded-control px-2.5 py-[7px] text-left hover:bg-ink-50 aria-pressed:bg-brand-soft max-sm:min-h-touch"
    >
      <SentenceTime ms={match.t_start_ms} className="leading-[22px] group-aria-pressed:text-brand-700" />
      <span className="text-pretty [word-break:auto-phrase]">
        <HighlightedText text={searchSnippet(text, query)} query={query} />
        {isTranslation && (
          <span className="mt-[3px] block">
            <Badge>{t("translation")}</Badge>
          </span>
        )}
      </span>
    </button>
  );
}
