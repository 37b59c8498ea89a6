import { useMemo, useRef, useState } from "react";
import { ListIcon, PlusIcon } from "../icons";
import { useStaysOpen } from "../lib/use-stays-open";
import { useIsPhone } from "../lib/viewport";
import { useTranslations } from "../messages";
import { Button, EmptyState, ErrorNoticeWithRetry, SearchField, TableSkeleton, useNextFocus } from "../ui";
import { AddTermForm } from "./add-term-form";
import { listedTerms, matchingTerms } from "./glossary-list";
import { scopeOf } from "./glossary-place";
import { isEmptyTerm } from "./glossary-text";
import { TermTable } from "./term-table";
import { useGlossary } from "./use-glossary";
import { WaitingTerms } from "./waiting-terms";

/** A shorter list is seen at once. */
const FILTER_FROM = 10;
const FORM = "form";

interface GlossaryEditorProps {
  /** The glossary of that folder; without it the member's own */
  folderId?: string;
}

/**
 * The words that recognition and minutes should know. It can be left at any time: what was typed is there again when it
 * opens the next time.
 */
export function GlossaryEditor({ folderId }: GlossaryEditorProps) {
  const t = useTranslations("common.glossary");
  const editor = useRef<HTMLDivElement>(null);
  const focusNext = useNextFocus(editor);
  const glossary = useGlossary(folderId, focusNext);
  const { isLoaded, loadErrorCode, terms, waiting, edited, form } = glossary;
  const [words, setWords] = useState("");
  /** Once somebody looks for something else, what was saved last goes by the same rule as everything. */
  const [forgotten, setForgotten] = useState<string>();
  const lastSaved = glossary.lastSavedId === forgotten ? undefined : glossary.lastSavedId;

  // A folder's page has more to show on a phone than an empty form.
  const isFolding = useIsPhone() && folderId !== undefined;
  const [isOpen, setOpen] = useStaysOpen(!isEmptyTerm(form));
  const isFormShown = !isFolding || isOpen;

  const all = useMemo(() => {
    const scope = scopeOf(folderId);
    const onTheirWay = waiting.filter(({ refusedCode }) => refusedCode === undefined);
    // Somebody else may delete the term that is typed into: its row stays.
    const isGone = edited && !terms.some(({ id }) => id === edited.term.id);
    return listedTerms(
      isGone ? [...terms, edited.term] : terms,
      onTheirWay.map(({ key, term }) => ({ ...term, id: key, scope, source: scope })),
    );
  }, [terms, waiting, folderId, edited]);
  const shown = useMemo(
    () => matchingTerms(all, words, [lastSaved, edited?.term.id]),
    [all, words, lastSaved, edited?.term.id],
  );
  const [hasFilter] = useStaysOpen(all.length >= FILTER_FROM);
  const openForm = () => {
    setOpen(true);
    focusNext(FORM);
  };
  return (
    <div ref={editor} className="@container flex flex-col">
      {folderId && isFormShown && <p className="phrase mb-3 text-ink-600">{t("usageHint")}</p>}
      {isFormShown ? (
        <div data-entry={FORM}>
          <AddTermForm
            glossary={glossary}
            folderId={folderId}
            onEditExisting={(term) => glossary.editExisting(term, () => setWords(""))}
          />
          {isFolding && (
            <Button
              type="button"
              className="mt-2 min-h-touch w-full"
              onClick={() => {
                setOpen(false);
                focusNext(FORM);
              }}
            >
              {t("close")}
            </Button>
          )}
        </div>
      ) : (
        (all.length > 0 || !isLoaded) && (
          <div data-entry={FORM}>
            <Button type="button" className="min-h-touch w-full" onClick={openForm}>
              <PlusIcon />
              {t("phoneAdd")}
            </Button>
          </div>
        )
      )}
      <WaitingTerms glossary={glossary} folderId={folderId} onEdit={openForm} />
      {loadErrorCode ? (
        <div className="mt-4">
          <ErrorNoticeWithRetry
            message={t("loadFailed", { code: loadErrorCode })}
            retryLabel={t("retry")}
            onRetry={glossary.reload}
          />
        </div>
      ) : !isLoaded ? (
        <TableSkeleton rows={3} columns={4} />
      ) : all.length === 0 ? (
        <EmptyState
          icon={<ListIcon size={32} strokeWidth={1.4} />}
          line={t("empty")}
          action={
            <Button type="button" onClick={openForm}>
              {t("emptyAction")}
            </Button>
          }
        />
      ) : (
        <>
          {hasFilter && (
            <div className="flex items-center justify-between gap-3 py-3">
              <SearchField
                label={t("search")}
                value={words}
                onChange={({ target }) => {
                  setWords(target.value);
                  setForgotten(glossary.lastSavedId);
                }}
              />
              <span role="status" className="num flex-none text-ink-600 text-xs">
                {t("resultCount", { shown: shown.length, total: all.length })}
              </span>
            </div>
          )}
          {shown.length > 0 ? (
            <TermTable
              terms={shown}
              glossary={glossary}
              folderId={folderId}
              onEdit={glossary.edit}
              addEntry={FORM}
            />
          ) : (
            <p role="status" className="py-8 text-center text-ink-600">
              {t("noResults")}
            </p>
          )}
        </>
      )}
      {glossary.toast}
      {glossary.undoNotice}
      {glossary.discardDialog}
    </div>
  );
}
