import type { ApiClient } from "@rurove/api-client/create-client";
import { cancelSessionStart } from "@rurove/api-client/resources/recording";
import { forgetMeeting } from "../../kept-here/forget-meeting";
import { createKeptDraft } from "../../kept-here/kept-draft";
import type { KeptPlace } from "../../kept-here/kept-place";
import { readTexts } from "../../kept-here/kept-texts";
import { recordOf, text } from "../../lib/complete";
import { isRefusal } from "./failures";

interface CancelledStart {
  sessionId: string;
  /** The page that wanted to record it */
  recorderId: string;
}

export const KEPT_CANCELLED_STARTS: KeptPlace<CancelledStart> = {
  kind: "cancelled start",
  sessionId: null,
  complete: recordOf<CancelledStart>({ sessionId: text, recorderId: text }),
};

/**
 * The meeting of a start that came to nothing must not stay in anybody's list. Noted here until the service has heard of
 * it: what ends a start is often the connection.
 */
export async function cancelStart(client: ApiClient, start: CancelledStart): Promise<void> {
  const { sessionId, recorderId } = start;
  const note = createKeptDraft(client, { ...KEPT_CANCELLED_STARTS, row: sessionId });
  note.write(start);
  try {
    await cancelSessionStart(client, sessionId, recorderId);
  } catch (error) {
    if (!isRefusal(error)) return;
  }
  note.write(null);
  void forgetMeeting(sessionId);
}

/** Those that the service hasn't heard of yet. */
export async function cancelLostStarts(client: ApiClient): Promise<void> {
  const lost = await readTexts(client, KEPT_CANCELLED_STARTS);
  await Promise.all(lost.map((start) => cancelStart(client, start)));
}
