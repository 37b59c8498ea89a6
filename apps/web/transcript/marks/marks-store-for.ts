import { ofSession } from "../../lib/of-session";
import { getApiClient } from "../../service/registry";
import { createMarksStore, type TranscriptMarksStore } from "./create-marks-store";

const stores = ofSession(
  () => new Map<string, TranscriptMarksStore>(),
  (all) => {
    for (const store of all.values()) store.dispose();
  },
);

/** The one store of a meeting's marks: what is marked while recording is still on its way when the review opens. */
export function marksStoreFor(sessionId: string): TranscriptMarksStore {
  const own = stores();
  const known = own.get(sessionId) ?? createMarksStore(getApiClient(), sessionId);
  own.set(sessionId, known);
  return known;
}
