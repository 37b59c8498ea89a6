import { type GlossaryTerm, updateGlossaryTerm } from "@rurove/api-client/resources/glossary";
import type { KeptDraft } from "../kept-here/kept-draft";
import { wordsNow } from "../saving/change-texts";
import { createSaving, type KeptText, type Saving } from "../saving/create-saving";
import { addTerm, type FolderId, readTerms, scopeOf } from "./glossary-place";
import { isSameTermText, joinTermTexts, type TermText, termBodyOf, termTextOf } from "./glossary-text";

/** Null: somebody has deleted the term. It is added anew only if the member wants that. */
export type TermSaving = Saving<GlossaryTerm | null, TermText>;

/** Names the rows of a glossary that were left while they were being saved. */
export const leftTermKind = (folderId: FolderId): string => `term ${folderId ?? "own"}`;

/** Saves the changes to a term that is in the glossary already. */
export function createTermSaving(
  folderId: FolderId,
  term: GlossaryTerm,
  kept: KeptDraft<KeptText<TermText>>,
  onStored: (previousId: string, stored: GlossaryTerm) => void,
): TermSaving {
  let { id } = term;
  let sent: TermText | null = null;
  const saving: TermSaving = createSaving<GlossaryTerm | null, TermText>(
    {
      async read(client) {
        const own = (await readTerms(client, folderId)).filter(({ scope }) => scope === scopeOf(folderId));
        const isSent = (other: GlossaryTerm) => sent !== null && isSameTermText(termTextOf(other), sent);
        // The service may have given it another id with an answer that got lost.
        return own.find((other) => other.id === id) ?? own.find(isSent) ?? null;
      },
      save(text, over, client) {
        sent = text;
        const body = termBodyOf(text);
        return over ? updateGlossaryTerm(client, over.id, body) : addTerm(client, folderId, body);
      },
      texts({ term: word }) {
        const t = wordsNow("common.glossary");
        const named = { term: word.trim() };
        return { done: t("saved", named), failed: t("leftUnsaved", named) };
      },
      editor: () => ({ kind: leftTermKind(folderId), saving }),
      readsFirst: true,
      textOf: termTextOf,
      isSame: isSameTermText,
      join: joinTermTexts,
      isReady: (text) => text.term.trim() !== "",
      onStored(stored) {
        if (!stored) return;
        onStored(id, stored);
        id = stored.id;
      },
    },
    term,
    kept,
  );
  return saving;
}
