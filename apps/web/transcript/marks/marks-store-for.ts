import type { ApiClient } from "@rurove/api-client/create-client";
import { getApiClient } from "../../service/registry";
import { createMarksStore, type TranscriptMarksStore } from "./create-marks-store";

let session: ApiClient | null = null;
const stores = new Map<string, TranscriptMarksStore>();

/**
 * The one store of a meeting's marks: what is marked while recording is still on its way when the review opens. Marks are
 * private, so the next session begins without those of the last one.
 */
export function marksStoreFor(sessionId: string): TranscriptMarksStore {
  const client = getApiClient();
  if (client !== session) {
    for (const store of stores.values()) store.dispose();
    stores.clear();
    session = client;
  }
  const known = stores.get(sessionId) ?? createMarksStore(client, sessionId);
  stores.set(sessionId, known);
  return known;
}
