import { createKeptDraft } from "../kept-here/kept-draft";
import { ofSession } from "../lib/of-session";
import { getApiClient } from "../service/registry";
import { createGlossary, type Glossary } from "./create-glossary";
import type { FolderId } from "./glossary-place";
import { keptWaitingTerms } from "./kept-terms";

const opened = ofSession(() => new Map<FolderId, Glossary>());

/** The same one for the whole session: what waits goes on its way when the editor has long been closed. */
export function openGlossary(folderId: FolderId): Glossary {
  const own = opened();
  let glossary = own.get(folderId);
  if (!glossary) {
    const client = getApiClient();
    const kept = createKeptDraft(client, keptWaitingTerms(folderId));
    glossary = createGlossary({ client, folderId, kept });
    own.set(folderId, glossary);
  }
  return glossary;
}
