import { apiPath } from "../api-path";
import type { ApiClient, AskingClient } from "../create-client";

/** In UTF-16 code units, as fields count */
export const TERM_MAX_LENGTHS = { term: 200, reading: 200, translation: 500, description: 500 } as const;

export interface GlossaryDraft {
  term: string;
  reading: string | null;
  translation: string | null;
  /** Only with a translation. */
  translation_language: string | null;
  description: string | null;
}

export interface GlossaryTerm extends GlossaryDraft {
  id: string;
  source: "user" | "project" | "org" | "session";
  scope: "user" | "project" | "org";
}

interface GlossaryTerms {
  terms: GlossaryTerm[];
}

export const getOrgGlossary = (client: AskingClient) => client.get<GlossaryTerms>(apiPath`glossary/org`);

export const addOrgGlossaryTerm = (client: ApiClient, term: GlossaryDraft) =>
  client.post<GlossaryTerm>(apiPath`glossary/org`, term);

export const getProjectGlossary = (client: AskingClient, id: string) =>
  client.get<GlossaryTerms>(apiPath`glossary/projects/${id}`);

export const addProjectGlossaryTerm = (client: ApiClient, id: string, term: GlossaryDraft) =>
  client.post<GlossaryTerm>(apiPath`glossary/projects/${id}`, term);

/** All terms that serve one meeting. */
export const getSessionGlossary = (client: AskingClient, id: string) =>
  client.get<GlossaryTerms>(apiPath`glossary/sessions/${id}`);

export const getMyGlossary = (client: AskingClient) => client.get<GlossaryTerms>(apiPath`glossary/me`);

export const addMyGlossaryTerm = (client: ApiClient, term: GlossaryDraft) =>
  client.post<GlossaryTerm>(apiPath`glossary/me`, term);

/** The answer may carry another id. */
export const updateGlossaryTerm = (client: ApiClient, id: string, changes: Partial<GlossaryDraft>) =>
  client.patch<GlossaryTerm>(apiPath`glossary/${id}`, changes);

export async function deleteGlossaryTerm(client: ApiClient, id: string): Promise<void> {
  await client.delete(apiPath`glossary/${id}`);
}
