import type { GlossaryTerm } from "@rurove/api-client/resources/glossary";
import { useEffect, useEffectEvent, useState } from "react";
import { createKeptDraft } from "../kept-here/kept-draft";
import { useSelected } from "../lib/store";
import { useTranslations } from "../messages";
import { changeErrorCode, refusalOf } from "../service/refusal";
import { getApiClient } from "../service/registry";
import { useDiscardGuard, type useNextFocus, useSuccess, useUndoNotice } from "../ui";
import type { WaitingTerm } from "./create-glossary";
import { createNewTerm } from "./create-new-term";
import type { TermSaving } from "./create-term-saving";
import { type FolderId, useGlossaryTerms } from "./glossary-place";
import { isEmptyTerm, isSameTermText, type TermText, termBodyOf, termTextOf } from "./glossary-text";
import { keptNewTerm } from "./kept-terms";
import { openGlossary } from "./open-glossary";
import { useEditedTerm } from "./use-edited-term";

/**
 * The terms of a glossary, and everything that a member does with them. Whatever puts other words where he has typed some
 * asks him first.
 */
export function useGlossary(folderId: FolderId, focusNext: ReturnType<typeof useNextFocus>) {
  const t = useTranslations("common.glossary");
  const { data, error, refetch } = useGlossaryTerms(folderId);
  const { showSuccess, toast } = useSuccess();
  const { showUndo, undoNotice } = useUndoNotice();
  const { askBefore, discardDialog } = useDiscardGuard({ dirty: true });
  const [rowError, setRowError] = useState<{ id: string; text: string } | null>(null);

  const tellAdded = useEffectEvent(({ term }: GlossaryTerm) => showSuccess(t("saved", { term })));
  const [glossary] = useState(() => openGlossary(folderId));
  useEffect(() => data && glossary.follow(data.terms), [glossary, data]);
  const { terms, waiting, isStuck, added, lastSavedId } = useSelected(glossary, (state) => state);
  const [addedBefore] = useState(added);
  useEffect(() => {
    if (added && added !== addedBefore) tellAdded(added);
  }, [added, addedBefore]);

  const [newTerm] = useState(() => createNewTerm(createKeptDraft(getApiClient(), keptNewTerm(folderId))));
  const { text: form, error: formError } = useSelected(newTerm, (state) => state);
  const row = useEditedTerm(folderId, glossary);

  // Without the service, too: whoever types now mustn't do so over what he has typed before.
  useEffect(() => void newTerm.resume(), [newTerm]);
  const [hasResumed, setResumed] = useState(false);
  const resume = useEffectEvent(async () => {
    const [left] = await Promise.all([row.findInterrupted(), newTerm.resume(), glossary.resume()]);
    const stored = data?.terms ?? [];
    const interrupted = stored.find(({ id }) => id === left?.id);
    if (interrupted) row.open(interrupted);
    else if (left && isEmptyTerm(newTerm.getState().text)) {
      const { text } = left.draft;
      // It was deleted meanwhile, or saved under another id without an answer.
      if (!stored.some((term) => isSameTermText(termTextOf(term), text))) newTerm.put(text);
      left.kept.write(null);
    }
    setResumed(true);
  });
  const hasAnswer = data !== undefined;
  useEffect(() => {
    if (hasAnswer) void resume();
  }, [hasAnswer]);

  const replace = (isTyped: boolean, go: () => void) => (isTyped ? askBefore(go) : go());
  const openRow = (term: GlossaryTerm) => {
    setRowError(null);
    row.open(term);
    focusNext(`${term.id} reading`);
  };

  return {
    isLoaded: hasAnswer && hasResumed,
    loadErrorCode: !hasAnswer && error ? refusalOf(error).code : null,
    reload: () => void refetch(),
    terms,
    waiting,
    isStuck,
    lastSavedId,
    retry: glossary.retry,
    form,
    formError,
    type: (change: Partial<TermText>) => newTerm.put({ ...newTerm.getState().text, ...change }),
    add() {
      if (form.term.trim() === "") {
        newTerm.refuse(t("termRequired"));
        return;
      }
      glossary.add(termBodyOf(form));
      newTerm.clear();
    },
    edited: row.edited,
    edit: (term: GlossaryTerm) => replace(row.hasTyped(), () => openRow(term)),
    /** In place of a new one with the same word */
    editExisting(term: GlossaryTerm, onOpen: () => void) {
      const hasMore = !isEmptyTerm({ ...form, term: "" });
      replace(hasMore || row.hasTyped(), () => {
        newTerm.clear();
        openRow(term);
        onOpen();
      });
    },
    /** Takes a new one that was refused back into the form. */
    editWaiting({ key, term }: WaitingTerm, onOpen: () => void) {
      replace(!isEmptyTerm(form), () => {
        glossary.drop(key);
        newTerm.put(termTextOf(term));
        onOpen();
      });
    },
    /** With `id`, after its term was saved under it */
    endEdit(saving: TermSaving, id: string) {
      row.close(saving);
      focusNext(id, { isLate: true });
    },
    tellSaved: (term: string) => showSuccess(t("saved", { term })),
    rowError,
    async remove(term: GlossaryTerm, next: string) {
      setRowError(null);
      focusNext(next);
      try {
        await glossary.remove(term);
      } catch (refused) {
        setRowError({ id: term.id, text: t("deleteFailed", { code: changeErrorCode(refused) }) });
        focusNext(term.id, { isLate: true });
        return;
      }
      showUndo(t("deleted", { term: term.term }), async () => {
        if (await glossary.restore(term)) return;
        const text = t("undoDuplicate", { term: term.term });
        newTerm.refuse(text);
        throw new Error(text);
      });
    },
    toast,
    undoNotice,
    discardDialog,
  };
}

export type GlossaryEditing = ReturnType<typeof useGlossary>;
