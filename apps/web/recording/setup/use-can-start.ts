import { useSelected } from "../../lib/store";
import type { LivePage } from "../live-page";
import type { LiveRecorder } from "../recorder/create-live-recorder";
import { isBusyWith } from "../recorder/live-state";
import { canChangeSources, canStart } from "../recorder/what-can-be-done";

/** Whether the start button would do something. */
export function useCanStart({ recorder, meeting, newContext }: LivePage): boolean {
  const isReady = useSelected(recorder.state, canStart);
  const isSeatMissing = useIsSeatMissing({ recorder, newContext });
  return isReady && !isSeatMissing && meeting.folderId !== "" && meeting.title !== "";
}

export const useIsStarting = ({ state }: LiveRecorder): boolean =>
  useSelected(state, (now) => isBusyWith(now, "starting"));

/** Sources are being opened or switched. */
export const useIsConnecting = ({ state }: LiveRecorder): boolean =>
  useSelected(state, (now) => !canChangeSources(now));

export function useIsSeatMissing({
  recorder,
  newContext,
}: Pick<LivePage, "recorder" | "newContext">): boolean {
  const wasRefused = useSelected(recorder.state, ({ error }) => error === "seat_required");
  return wasRefused || !newContext.has_seat;
}
