import type { AskingClient } from "@rurove/api-client/create-client";
import { text } from "../lib/complete";
import { ofSession } from "../lib/of-session";
import { getApiClient } from "../service/registry";
import { createKeptDraft } from "./kept-draft";
import type { KeptPlace } from "./kept-place";

export const KEPT_RUNNING_RECORDING: KeptPlace<string> = {
  kind: "running-recording",
  sessionId: null,
  complete: text,
};
const noteOf = (client: AskingClient) => createKeptDraft(client, KEPT_RUNNING_RECORDING);

/** The meeting that is being recorded here, or none any more. */
export const noteRunningRecording = (client: AskingClient, sessionId: string | null): void =>
  noteOf(client).write(sessionId);

const lost = ofSession(async () => (await noteOf(getApiClient()).read()) ?? null);

/** The meeting whose recording went with the application: killed, it could tell nobody. */
export const findLostRecording = (): Promise<string | null> => lost();
