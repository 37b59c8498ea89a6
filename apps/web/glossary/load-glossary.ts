import type { AskingClient } from "@rurove/api-client/create-client";
import {
  type GlossaryTerm,
  getProjectGlossary,
  getSessionGlossary,
} from "@rurove/api-client/resources/glossary";

/** The words that a meeting's recording should know. Without them it is a little less exact, which is no reason not to record. */
export async function loadGlossary(
  client: AskingClient,
  sessionId: string,
  folderId: string,
): Promise<GlossaryTerm[]> {
  try {
    return (await getSessionGlossary(client, sessionId)).terms;
  } catch {
    const { terms } = await getProjectGlossary(client, folderId).catch(() => ({ terms: [] }));
    // The folder's own words and the member's come before the organisation's.
    const own = new Set(terms.filter(({ source }) => source !== "org").map(({ term }) => term));
    return terms.filter(({ source, term }) => source !== "org" || !own.has(term));
  }
}
