import { useLiveAssistant } from "../../assistant/live/use-live-assistant";
import { useSelected } from "../../lib/store";
import type { LiveFinds } from "../../transcript/finds/use-live-finds";
import type { LivePage } from "../live-page";

/** Answers about what has been said so far; their evidence is found among the words. */
export function usePageAssistant({ recorder, words, isResumed }: LivePage, { fetch }: LiveFinds) {
  const sessionId = useSelected(recorder.state, (state) => state.sessionId);
  return useLiveAssistant(sessionId, words, { hasEarlierWords: isResumed, fetch });
}
