import { cancelSessionStart } from "@rurove/api-client/resources/recording";
import { forgetMeeting } from "../../kept-here/forget-meeting";
import type { RecorderCore } from "./recorder-core";

/** The meeting of a start that came to nothing must not stay in anybody's list. */
export async function cancelPendingMeeting(core: RecorderCore): Promise<void> {
  const id = core.pendingMeeting;
  core.pendingMeeting = null;
  if (!id) return;
  await cancelSessionStart(core.client, id, core.recorderId ?? undefined);
  void forgetMeeting(id);
}
