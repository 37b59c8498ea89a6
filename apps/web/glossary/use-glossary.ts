import type { GlossaryTerm } from "@rurove/api-client/resources/glossary";
import { useEffect, useEffectEvent, useState } from "react";
import { createKeptEntry } from "../kept-here/create-kept-entry";
import { createKeptDraft } from "../kept-here/kept-draft";
import { useSelected } from "../lib/store";
import { useTranslations } from "../messages";
import { changeErrorCode, refusalOf } from "../service/refusal";
import { getApiClient } from "../service/registry";
import { useSuccess, useUndoNotice } from "../ui";
import { createTermSaving, type TermSaving } from "./create-term-saving";
import { type FolderId, useGlossaryTerms } from "./glossary-place";
import { isEmptyTerm, isSameTermText, type TermText, termBodyOf, termTextOf } from "./glossary-text";
import { keptNewTerm, keptTerm } from "./kept-terms";
import { openGlossary } from "./open-glossary";

/** The terms of a glossary, and everything that a member does with them. */
export function useGlossary(folderId: FolderId, focusNext: (entry: string) => void) {
  const t = useTranslations("common.glossary");
  const { data, error, refetch } = useGlossaryTerms(folderId);
  const { showSuccess, toast } = useSuccess();
  const { showUndo, undoNotice } = useUndoNotice();
  const [formError, setFormError] = useState<string | null>(null);
  const [rowError, setRowError] = useState<{ id: string; text: string } | null>(null);

  const tellAdded = useEffectEvent(({ term }: GlossaryTerm) => showSuccess(t("saved", { term })));
  const [kept] = useState(() => {
    const client = getApiClient();
    return {
      form: createKeptDraft(client, keptNewTerm(folderId)),
      row: createKeptEntry(client, keptTerm(folderId)),
    };
  });
  const [glossary] = useState(() => openGlossary(folderId));
  useEffect(() => data && glossary.follow(data.terms), [glossary, data]);
  const { terms, waiting, isStuck, added, lastSavedId } = useSelected(glossary, (state) => state);
  const [addedBefore] = useState(added);
  useEffect(() => {
    if (added && added !== addedBefore) tellAdded(added);
  }, [added, addedBefore]);

  const [form, setForm] = useState(() => termTextOf(null));
  const putForm = (next: TermText) => {
    setForm(next);
    setFormError(null);
    kept.form.write(isEmptyTerm(next) ? null : next);
  };

  const [edited, setEdited] = useState<{ id: string; saving: TermSaving } | null>(null);
  const edit = async (term: GlossaryTerm) => {
    // Whoever turns to another term has given up what he typed here.
    edited?.saving.discard();
    const saving = createTermSaving(getApiClient(), folderId, term, kept.row.of(term.id), glossary.replace);
    await saving.resume();
    setRowError(null);
    setEdited({ id: term.id, saving });
    focusNext(`${term.id} reading`);
  };

  // Without the service, too: whoever types now mustn't do so over what he has typed before.
  useEffect(() => {
    void kept.form.read().then((left) => left && setForm((now) => (isEmptyTerm(now) ? left : now)));
  }, [kept]);
  const [hasResumed, setResumed] = useState(false);
  const resume = useEffectEvent(async () => {
    const [row] = await Promise.all([kept.row.find(), glossary.resume()]);
    const terms = data?.terms ?? [];
    const interrupted = terms.find(({ id }) => id === row?.id);
    if (interrupted) await edit(interrupted);
    else if (row && !(await kept.form.read())) {
      const { text } = row.draft;
      // It was deleted meanwhile, or saved under another id without an answer.
      if (!terms.some((term) => isSameTermText(termTextOf(term), text))) putForm(text);
      row.kept.write(null);
    }
    setResumed(true);
  });
  const hasAnswer = data !== undefined;
  useEffect(() => {
    if (hasAnswer) void resume();
  }, [hasAnswer]);

  return {
    isLoaded: hasAnswer && hasResumed,
    loadErrorCode: !hasAnswer && error ? refusalOf(error).code : null,
    reload: () => void refetch(),
    terms,
    waiting,
    isStuck,
    lastSavedId,
    retry: glossary.retry,
    drop: glossary.drop,
    form,
    formError,
    putForm,
    add() {
      if (form.term.trim() === "") {
        setFormError(t("termRequired"));
        return;
      }
      glossary.add(termBodyOf(form));
      putForm({ ...termTextOf(null), language: form.language });
    },
    edited,
    edit,
    /** Closes the row: with `id`, after its term was saved under it. */
    endEdit(id = edited?.id) {
      setEdited(null);
      if (id) focusNext(id);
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
        focusNext(term.id);
        return;
      }
      showUndo(t("deleted", { term: term.term }), async () => {
        if (await glossary.restore(term)) return;
        const text = t("undoDuplicate", { term: term.term });
        setFormError(text);
        throw new Error(text);
      });
    },
    toast,
    undoNotice,
  };
}

export type GlossaryEditing = ReturnType<typeof useGlossary>;
