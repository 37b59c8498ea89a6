import type { GlossaryTerm } from "@rurove/api-client/resources/glossary";
import { useState } from "react";
import { createKeptEntry } from "../kept-here/create-kept-entry";
import { newRequestId } from "../lib/request-id";
import { underWay } from "../saving/under-way";
import { getApiClient } from "../service/registry";
import type { Glossary } from "./create-glossary";
import { createTermSaving, leftTermKind, type TermSaving } from "./create-term-saving";
import type { FolderId } from "./glossary-place";
import { keptTerm } from "./kept-terms";

export interface EditedTerm {
  /** Stays when the service gives the term another id */
  key: string;
  term: GlossaryTerm;
  saving: TermSaving;
}

/** The one term that is typed into in its row */
export function useEditedTerm(folderId: FolderId, glossary: Glossary) {
  const [edited, setEdited] = useState<EditedTerm | null>(null);
  const [kept] = useState(() => createKeptEntry(getApiClient(), keptTerm(folderId)));

  const begin = (term: GlossaryTerm): TermSaving => {
    const saving = createTermSaving(folderId, term, kept.of(term.id), (id, stored) => {
      glossary.replace(id, stored);
      setEdited((now) => (now?.saving === saving ? { ...now, term: stored } : now));
    });
    void saving.resume();
    return saving;
  };
  return {
    edited,
    /** Whether something would be lost if another row were opened now */
    hasTyped(): boolean {
      const { hasChanges = false, isSaving = false } = edited?.saving.getState() ?? {};
      return hasChanges && !isSaving;
    },
    open(term: GlossaryTerm): void {
      edited?.saving.discard();
      const isOfTerm = (saving: TermSaving) => saving.getState().stored?.id === term.id;
      const left = underWay().takeBack(leftTermKind(folderId), isOfTerm);
      setEdited({ key: newRequestId(), term, saving: left ?? begin(term) });
    },
    /** Another row may have been opened meanwhile: that one stays. */
    close: (saving: TermSaving) => setEdited((now) => (now?.saving === saving ? null : now)),
    /** What an earlier page has left of a row, unless it is still on its way to the service */
    findInterrupted: async () =>
      underWay().isUnderWay(leftTermKind(folderId)) ? undefined : await kept.find(),
  };
}
