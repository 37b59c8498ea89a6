import type { ApiClient, AskingClient } from "@rurove/api-client/create-client";
import {
  addMyGlossaryTerm,
  addProjectGlossaryTerm,
  deleteGlossaryTerm,
  type GlossaryDraft,
  type GlossaryTerm,
  getMyGlossary,
  getProjectGlossary,
} from "@rurove/api-client/resources/glossary";
import { getProject } from "@rurove/api-client/resources/projects";
import { changed, changedTo } from "../service/changed";
import { ignoreGone, refusalOf } from "../service/refusal";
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

/** Others may take the folder away from the member while he writes: then its page has to know. */
const inFolder = <Answer>(folderId: FolderId, asked: Promise<Answer>): Promise<Answer> =>
  asked.catch((error: unknown) => {
    if (folderId && refusalOf(error).kind === "notFound") changed(getProject, folderId);
    throw error;
  });

export const readTerms = async (client: AskingClient, folderId: FolderId): Promise<readonly GlossaryTerm[]> =>
  (await inFolder(folderId, folderId ? getProjectGlossary(client, folderId) : getMyGlossary(client))).terms;

export const addTerm = (client: ApiClient, folderId: FolderId, term: GlossaryDraft): Promise<GlossaryTerm> =>
  inFolder(
    folderId,
    folderId ? addProjectGlossaryTerm(client, folderId, term) : addMyGlossaryTerm(client, term),
  );

export const deleteTerm = (client: ApiClient, folderId: FolderId, id: string): Promise<unknown> =>
  deleteGlossaryTerm(client, id).catch((error: unknown) => {
    ignoreGone(error);
    // Whoever has lost the folder has deleted nothing in it.
    return readTerms(client, folderId);
  });

/** Tells every part on screen that shows this glossary. */
export const termsChangedTo = (folderId: FolderId, terms: readonly GlossaryTerm[]): void =>
  folderId
    ? changedTo({ terms: [...terms] }, getProjectGlossary, folderId)
    : changedTo({ terms: [...terms] }, getMyGlossary);
