export interface GlossaryTerm {
  id: string;
  org_id: string;
  scope: "user" | "project" | "org" | "session";
  /** Id of the member, folder, organisation or meeting that the term belongs to. */
  owner_id: string;
  term: string;
  reading: string | null;
  translation: string | null;
  translation_language: string | null;
  description: string | null;
}
