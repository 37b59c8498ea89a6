import { type RefObject, useId, useLayoutEffect, useRef } from "react";
import { CloseIcon, ExternalLinkIcon } from "../icons";
import { useTranslations } from "../messages";
import { AppLink } from "../navigation/app-link";
import { Chip, IconButton, PhoneScreen, SearchField, Skeleton, UnderScrollbar } from "../ui";
import { MarkedText } from "./marked-text";
import { PhoneFoundRow } from "./phone-found-row";
import { PhoneRowLines } from "./phone-row-lines";
import { SearchPager } from "./search-pager";
import { SearchState } from "./search-state";
import { SearchStatus } from "./search-status";
import { SEARCH_GROUPS, SEARCH_KINDS, type SearchView } from "./search-view";
import type { Finder } from "./use-finder";
import { useHelpPlace } from "./use-help-place";
import { useRowLink } from "./use-row-link";

interface SearchScreenProps {
  finder: Finder;
  body: RefObject<HTMLDivElement | null>;
  /** How far down it was read when the member left it; null for a fresh search */
  returnTop: number | null;
  onClose: () => void;
  returnFocus: HTMLElement | null;
}

/** The search on a phone */
export function SearchScreen({ finder, body, returnTop, onClose, returnFocus }: SearchScreenProps) {
  const t = useTranslations("settings.search");
  const home = useTranslations("help.home");
  const { view, field, answer, isLoading } = finder;
  const input = useRef<HTMLInputElement>(null);

  const waitingTop = useRef(returnTop);
  useLayoutEffect(() => {
    if (!answer || waitingTop.current === null) return;
    body.current?.scrollTo({ top: waitingTop.current });
    waitingTop.current = null;
  }, [answer, body]);

  const change = (part: Partial<SearchView>) => {
    finder.change(part);
    waitingTop.current = null;
    body.current?.scrollTo({ top: 0 });
  };
  const listsId = useId();
  return (
    <PhoneScreen
      title={t("title")}
      leaveLabel={t("close")}
      onLeave={onClose}
      returnFocus={returnFocus}
      bodyRef={body}
      bodyClassName="scroller-0 pb-6"
      bar={
        <span className="relative min-w-0 flex-1">
          <SearchField
            {...field}
            aria-controls={listsId}
            ref={input}
            data-autofocus={returnTop === null ? "" : undefined}
            onChange={({ target }) => change({ query: target.value })}
            label={t("query")}
            placeholder={t("placeholder")}
            wrapperClassName="w-full"
            className="pr-11 text-md"
          />
          {view.query && (
            <IconButton
              label={home("clearSearch")}
              size="lg"
              className="absolute top-0 right-0"
              onClick={() => {
                change({ query: "" });
                input.current?.focus();
              }}
            >
              <CloseIcon size={18} />
            </IconButton>
          )}
        </span>
      }
    >
      <UnderScrollbar>
        {/* biome-ignore lint/a11y/useSemanticElements: a fieldset can't stay at the upper edge */}
        <div
          role="group"
          aria-label={t("scope")}
          className="sticky top-0 z-2 flex gap-1.5 overflow-x-auto bg-surface px-4 pt-1.5 pb-2.5 [scrollbar-width:none]"
        >
          {SEARCH_KINDS.map((kind) => (
            <Chip key={kind} aria-pressed={kind === view.kind} onClick={() => change({ kind })}>
              {t(`kind.${kind}`)}
            </Chip>
          ))}
        </div>
        <div className="px-4 empty:hidden">
          <SearchStatus finder={finder} />
        </div>
        <div id={listsId}>
          {isLoading ? <Loading /> : <Found finder={finder} />}
          <Help finder={finder} />
        </div>
        <div className="px-2 pt-2">
          {!isLoading && <SearchPager finder={finder} onTurn={(offset) => change({ offset })} />}
        </div>
      </UnderScrollbar>
    </PhoneScreen>
  );
}

/** The full height: the help below comes into sight only with the answer, which would push it away. */
const Loading = () =>
  Array.from({ length: 10 }, (_, row) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: they are all alike
    <div key={row} className="grid gap-2 px-4 py-3">
      <Skeleton className="h-3.5 w-1/2" />
      <Skeleton className="h-3.5 w-11/12" />
      <Skeleton className="h-3.5 w-1/3" />
    </div>
  ));

function Found({ finder }: { finder: Finder }) {
  const t = useTranslations("settings.search");
  const rowLink = useRowLink(finder);
  const { foundRows, view } = finder;
  if (!foundRows.length)
    return (
      <div className="px-4">
        <SearchState finder={finder} />
      </div>
    );
  const listOf = (rows: typeof foundRows) =>
    rows.map((row) => <PhoneFoundRow key={row.found.id} found={row.found} {...rowLink(row)} />);
  if (view.kind !== "all")
    return (
      <div role="listbox" aria-label={t("title")} className={ROWS}>
        {listOf(foundRows)}
      </div>
    );
  return SEARCH_GROUPS.map((kind) => {
    const rows = foundRows.filter(({ found }) => found.kind === kind);
    if (!rows.length) return null;
    return (
      <section key={kind}>
        <h2 className={HEAD}>{t(`kind.${kind}`)}</h2>
        <div role="listbox" aria-label={t(`kind.${kind}`)} className={ROWS}>
          {listOf(rows)}
        </div>
      </section>
    );
  });
}

const HEAD = "flex items-center gap-1.5 px-4 pt-4 pb-1 font-semibold text-ink-600 text-xs";
const ROWS = "divide-y divide-ink-200";

function Help({ finder }: { finder: Finder }) {
  const t = useTranslations("help");
  const placeOf = useHelpPlace();
  const rowLink = useRowLink(finder);
  if (!finder.helpRows.length) return null;
  return (
    <section>
      <h2 className={HEAD}>
        {t("search.globalGroup")}
        <ExternalLinkIcon size={14} />
        <span className="font-normal">{t("opensInNewTab")}</span>
      </h2>
      <div role="listbox" aria-label={t("search.globalGroup")} className={ROWS}>
        {finder.helpRows.map((row) => (
          <AppLink key={row.help.path} {...rowLink(row)}>
            <PhoneRowLines
              name={row.help.title}
              text={<MarkedText text={row.help.snippet} marks={row.help.marks} />}
              place={placeOf(row.help)}
            />
          </AppLink>
        ))}
      </div>
    </section>
  );
}
