import { useEffect } from "react";
import { useSelected } from "../lib/store";
import { isShareActive } from "../sharing/record/share-settings";
import { type Share, useShare } from "../sharing/use-share";
import type { LiveRecorder } from "./recorder/create-live-recorder";

/** Who else may follow the recording. They hear what isn't saved yet, too, but only while somebody may. */
export function useLiveSharing({ state }: LiveRecorder, title: string): Share {
  const sessionId = useSelected(state, (now) => (now.phase === "recording" ? now.sessionId : ""));
  const engine = useSelected(state, ({ controller }) => controller);
  const share = useShare(sessionId, "live", title);
  const isFollowed = useSelected(
    share.controller.state,
    ({ record }) => isShareActive(record) && record.settings.transcript,
  );
  useEffect(() => engine?.setLiveSharing(isFollowed), [engine, isFollowed]);
  return share;
}
