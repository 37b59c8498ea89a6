import type { TranscriptSegment } from "@rurove/api-client/resources/transcript";
import { memo, type UIEvent, useId, useState } from "react";
import { PencilIcon, TwoWayArrowsIcon, UndoIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { Button, SearchField, TextInput } from "../../ui";
import { HighlightedText } from "../sentence/highlighted-text";
import { SentenceTime } from "../sentence/sentence-time";
import { type createReplacing, wouldChange } from "./create-replacing";
import type { EditorState } from "./editor-state";
import { ReplacePreview } from "./replace-preview";

const QUERY_MAX_CHARS = 200;
const REPLACEMENT_MAX_CHARS = 1000;

interface SearchReplacePanelProps {
  id: string;
  state: EditorState;
  /** May come a moment after the words: typing doesn't wait for them. */
  matches: readonly TranscriptSegment[];
  replacing: ReturnType<typeof createReplacing>;
}

/** Finds a word in the whole transcript, and puts another one in its place. */
export function SearchReplacePanel({ id, state, matches, replacing }: SearchReplacePanelProps) {
  const t = useTranslations("common.transcriptEdit");
  const search = useTranslations("common.transcriptSearch");
  const { typed, query, replacement, replaceOn } = state.search;
  const isReplacing = replaceOn && state.lock === null;
  const hasWord = replacement.trim() !== "";
  const canReplace = isReplacing && hasWord && matches.length > 0;
  const { isWorking, replaced, replaceNote } = state;

  const status = () => {
    if (query.trim() === "" || replaced) return "";
    if (matches.length === 0) return search("noMatches");
    if (isReplacing && !hasWord) return t("replace.countNeedsWord", { count: matches.length });
    return search("count", { n: matches.length });
  };

  return (
    <search
      id={id}
      aria-label={search("open")}
      data-part="search"
      className="flex-none border-ink-200 border-b px-6 pt-3 max-sm:px-4"
    >
      <div className="grid grid-cols-[minmax(12rem,26rem)_auto_auto_minmax(0,1fr)] items-center gap-2 pb-3 max-sm:grid-cols-[minmax(0,1fr)_auto_auto]">
        <SearchField
          label={search("open")}
          placeholder={search("placeholder")}
          wrapperClassName="w-full"
          autoComplete="off"
          maxLength={QUERY_MAX_CHARS}
          data-focus="search"
          value={typed}
          onChange={(event) => replacing.search(event.target.value)}
        />
        <Button
          type="button"
          variant={isReplacing ? "draft" : "default"}
          size="lg"
          aria-pressed={isReplacing}
          disabled={state.lock !== null}
          onClick={() => replacing.setReplacing(!replaceOn)}
        >
          <TwoWayArrowsIcon />
          {t("replace.toggle")}
        </Button>
        <Button
          type="button"
          variant="ghost"
          size="lg"
          aria-label={search("close")}
          onClick={() => replacing.close()}
        >
          {search("closeShort")}
        </Button>
        <output
          aria-live="polite"
          className="num text-right text-ink-600 empty:hidden max-sm:order-last max-sm:col-span-full max-sm:text-left"
        >
          {status()}
        </output>
        {isReplacing && (
          <>
            <span className="relative col-start-1">
              <PencilIcon className="absolute top-1/2 left-[11px] -translate-y-1/2 text-ink-500" />
              <TextInput
                controlSize="sm"
                aria-label={t("replace.replacement")}
                placeholder={t("replace.replacement")}
                autoComplete="off"
                maxLength={REPLACEMENT_MAX_CHARS}
                className="pl-[34px] max-sm:h-touch"
                data-focus="replacement"
                value={replacement}
                onChange={(event) => replacing.replaceWith(event.target.value)}
              />
            </span>
            <Button
              type="button"
              variant={canReplace ? "primary" : "default"}
              size="lg"
              className="max-sm:col-span-2"
              disabled={!canReplace}
              busy={isWorking}
              onClick={replacing.replaceAll}
            >
              {t("replace.all")}
            </Button>
          </>
        )}
      </div>
      {matches.length > 0 && (
        <MatchList
          key={query}
          matches={matches}
          query={query}
          replacement={canReplace ? replacement : null}
          busy={isWorking}
          replacing={replacing}
        />
      )}
      <div aria-live="polite">
        {replaced && (
          <p className="flex min-h-row flex-wrap items-center gap-2 border-ink-200 border-t py-1.5">
            {t("replace.done", { count: replaced.ids.length, word: replaced.word })}
            {replaced.undo && (
              <Button type="button" data-focus="undo-replace" busy={isWorking} onClick={replacing.undo}>
                <UndoIcon />
                {t("undo")}
              </Button>
            )}
          </p>
        )}
        {replaceNote && <p className="pb-3 text-ink-600 text-xs">{replaceNote}</p>}
      </div>
    </search>
  );
}

interface MatchListProps {
  matches: readonly TranscriptSegment[];
  query: string;
  /** Null while there is nothing to put in */
  replacement: string | null;
  busy: boolean;
  replacing: ReturnType<typeof createReplacing>;
}

/** A short word may be in thousands of sentences: more are listed as one scrolls on. */
const MATCHES_AT_ONCE = 50;

const MatchList = memo(({ matches, query, replacement, busy, replacing }: MatchListProps) => {
  const t = useTranslations("common.transcriptEdit");
  const listId = useId();
  const [limit, setLimit] = useState(MATCHES_AT_ONCE);
  const showMore = ({ currentTarget }: UIEvent) => {
    const left = currentTarget.scrollHeight - currentTarget.scrollTop - currentTarget.clientHeight;
    if (left < currentTarget.clientHeight && limit < matches.length) setLimit(limit + MATCHES_AT_ONCE);
  };
  return (
    <ul onScroll={showMore} className="-mx-3 max-h-[184px] overflow-auto pb-2">
      {matches.slice(0, limit).map(({ id, t_start_ms, text_ja }) => (
        <li key={id} className="flex items-center rounded-control pr-3 hover:bg-ink-50">
          <button
            type="button"
            onClick={() => replacing.jump(id)}
            className="grid min-w-0 flex-1 grid-cols-[auto_minmax(0,1fr)] gap-x-2.5 rounded-control px-3 py-[7px] text-left -outline-offset-2 max-sm:min-h-touch"
          >
            <SentenceTime ms={t_start_ms} className="leading-[22px]" />
            <span id={`${listId}${id}`}>
              {replacement !== null && wouldChange(text_ja, query, replacement) ? (
                <ReplacePreview text={text_ja} query={query} replacement={replacement} />
              ) : (
                <HighlightedText text={text_ja} query={query} />
              )}
            </span>
          </button>
          {replacement !== null && (
            <Button
              type="button"
              size="sm"
              aria-describedby={`${listId}${id}`}
              busy={busy}
              className="max-sm:min-h-touch"
              onClick={() => replacing.replace([id])}
            >
              {t("replace.one")}
            </Button>
          )}
        </li>
      ))}
    </ul>
  );
});
