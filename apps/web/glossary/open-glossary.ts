import type { ApiClient } from "@rurove/api-client/create-client";
import { createKeptDraft } from "../kept-here/kept-draft";
import { getApiClient } from "../service/registry";
import { createGlossary, type Glossary } from "./create-glossary";
import type { FolderId } from "./glossary-place";
import { keptWaitingTerms } from "./kept-terms";

const opened = new WeakMap<ApiClient, Map<FolderId, Glossary>>();

/** The same one for the whole session: what waits goes on its way when the editor has long been closed. */
export function openGlossary(folderId: FolderId): Glossary {
  const client = getApiClient();
  const ofSession = opened.get(client) ?? new Map<FolderId, Glossary>();
  opened.set(client, ofSession);
  let glossary = ofSession.get(folderId);
  if (!glossary) {
    const kept = createKeptDraft(client, keptWaitingTerms(folderId));
    glossary = createGlossary({ client, folderId, kept });
    ofSession.set(folderId, glossary);
  }
  return glossary;
}
