import { useSelected } from "../../lib/store";
import type { LivePage } from "../live-page";
import type { LiveRecorder } from "../recorder/create-live-recorder";

/** Whether the start button would do something. */
export function useCanStart({ recorder, meeting, newContext }: LivePage): boolean {
  const isStarting = useSelected(recorder.state, (state) => state.isStarting);
  const isSeatMissing = useIsSeatMissing({ recorder, newContext });
  const isConnecting = useIsConnecting(recorder);
  return !isStarting && !isSeatMissing && !isConnecting && meeting.folderId !== "" && meeting.title !== "";
}

/** Sources are being opened or switched. */
export function useIsConnecting({ state, preparation }: LiveRecorder): boolean {
  const isSwitching = useSelected(state, ({ isSwitchingSource }) => isSwitchingSource);
  const isPreparing = useSelected(preparation, ({ busy }) => busy);
  return isSwitching || isPreparing;
}

export function useIsSeatMissing({
  recorder,
  newContext,
}: Pick<LivePage, "recorder" | "newContext">): boolean {
  const wasRefused = useSelected(recorder.state, ({ error }) => error === "seat_required");
  return wasRefused || !newContext.has_seat;
}
