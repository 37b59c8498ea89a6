import { cancelStart } from "../../recording-engine/session/cancelled-starts";
import type { RecorderCore } from "./recorder-core";

/** For a start that came to nothing. Whoever tries again begins another meeting, whatever the service has heard by then. */
export async function cancelPendingMeeting(core: RecorderCore): Promise<void> {
  const { client, pendingMeeting: sessionId, recorderId } = core;
  if (!sessionId) return;
  core.pendingMeeting = null;
  core.recorderId = crypto.randomUUID();
  await cancelStart(client, { sessionId, recorderId });
}
