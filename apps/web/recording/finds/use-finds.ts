import { useSelected } from "../../lib/store";
import { useLiveFinds } from "../../transcript/finds/use-live-finds";
import type { LiveRecorder } from "../recorder/create-live-recorder";

/** What is searched for and what is marked in the words of the running recording. */
export function useFinds({ state }: LiveRecorder) {
  const sessionId = useSelected(state, (now) => now.sessionId);
  const revision = useSelected(state, ({ transcript }) => transcript.lastSavedAt);
  return useLiveFinds({ sessionId, revision });
}
