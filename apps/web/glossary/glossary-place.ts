import type { ApiClient, AskingClient } from "@rurove/api-client/create-client";
import {
  addMyGlossaryTerm,
  addProjectGlossaryTerm,
  type GlossaryDraft,
  type GlossaryTerm,
  getMyGlossary,
  getProjectGlossary,
} from "@rurove/api-client/resources/glossary";
import { changedTo } from "../service/changed";
import { useAnswer } from "../service/use-answer";

/** The glossary of a folder, or without one the member's own */
export type FolderId = string | undefined;

/** What may be changed in that glossary */
export const scopeOf = (folderId: FolderId): GlossaryTerm["scope"] => (folderId ? "project" : "user");

export function useGlossaryTerms(folderId: FolderId) {
  const mine = useAnswer(folderId ? null : getMyGlossary);
  const folder = useAnswer(folderId ? getProjectGlossary : null, folderId ?? "");
  return folderId ? folder : mine;
}

export const readTerms = async (client: AskingClient, folderId: FolderId): Promise<readonly GlossaryTerm[]> =>
  (await (folderId ? getProjectGlossary(client, folderId) : getMyGlossary(client))).terms;

export const addTerm = (client: ApiClient, folderId: FolderId, term: GlossaryDraft): Promise<GlossaryTerm> =>
  folderId ? addProjectGlossaryTerm(client, folderId, term) : addMyGlossaryTerm(client, term);

/** Tells every part on screen that shows this glossary. */
export const termsChangedTo = (folderId: FolderId, terms: readonly GlossaryTerm[]): void =>
  folderId
    ? changedTo({ terms: [...terms] }, getProjectGlossary, folderId)
    : changedTo({ terms: [...terms] }, getMyGlossary);
