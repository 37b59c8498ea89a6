import { useSelected } from "../../../lib/store";
import type { LivePage } from "../live-page";
import { useIsConnecting } from "./start-notices";

/** Whether the start button would do something. */
export function useCanStart({ recorder, meeting, newContext }: LivePage): boolean {
  const isStarting = useSelected(recorder.state, (state) => state.isStarting);
  const isSeatMissing = useIsSeatMissing({ recorder, newContext });
  const isConnecting = useIsConnecting(recorder);
  return !isStarting && !isSeatMissing && !isConnecting && meeting.folderId !== "" && meeting.title !== "";
}

export function useIsSeatMissing({
  recorder,
  newContext,
}: Pick<LivePage, "recorder" | "newContext">): boolean {
  const wasRefused = useSelected(recorder.state, ({ error }) => error === "seat_required");
  return wasRefused || !newContext.has_seat;
}
