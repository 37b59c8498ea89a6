import type { ApiClient } from "@rurove/api-client/create-client";
import { text } from "../lib/complete";
import { createKeptDraft } from "./kept-draft";
import type { KeptPlace } from "./kept-place";

export const KEPT_RUNNING_RECORDING: KeptPlace<string> = {
  kind: "running-recording",
  sessionId: null,
  complete: text,
};
const noteOf = (client: ApiClient) => createKeptDraft(client, KEPT_RUNNING_RECORDING);

/** The meeting that is being recorded here, or none any more. */
export const noteRunningRecording = (client: ApiClient, sessionId: string | null): void =>
  noteOf(client).write(sessionId);

const found = new WeakMap<ApiClient, Promise<string | null>>();

/** The meeting whose recording went with the application: killed, it could tell nobody. */
export function findLostRecording(client: ApiClient): Promise<string | null> {
  const answer =
    found.get(client) ??
    noteOf(client)
      .read()
      .then((sessionId) => sessionId ?? null);
  found.set(client, answer);
  return answer;
}
