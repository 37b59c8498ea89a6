import { useLiveAssistant } from "../../assistant/live/use-live-assistant";
import { useSelected } from "../../lib/store";
import { useSharePlace } from "../../recording-parts/live-view/use-share-place";
import { useLiveFinds } from "../../transcript/finds/use-live-finds";
import type { LivePage } from "../live-page";

/**
 * What can be done with the words while they come: searched, marked, asked about and shared. The evidence of an answer is
 * found among them.
 */
export function useWordTools({ recorder, words, isResumed, share }: LivePage) {
  const sessionId = useSelected(recorder.state, (state) => state.sessionId);
  const revision = useSelected(recorder.state, ({ transcript }) => transcript.lastSavedAt);
  const finds = useLiveFinds({ sessionId, revision });
  const assistant = useLiveAssistant(sessionId, words, {
    hasEarlierWords: isResumed,
    fetch: finds.fetch,
  });
  return { finds, assistant, share: useSharePlace(share, finds, assistant) };
}
