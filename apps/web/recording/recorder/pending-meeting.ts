import { cancelSessionStart } from "@rurove/api-client/resources/recording";
import type { RecorderCore } from "./recorder-core";

/** The meeting of a start that came to nothing must not stay in anybody's list. */
export async function cancelPendingMeeting(core: RecorderCore): Promise<void> {
  const id = core.pendingMeeting;
  core.pendingMeeting = null;
  if (id) await cancelSessionStart(core.client, id, core.recorderId ?? undefined);
}
