import { getMeetingBot, type MeetingBot, retryMeetingBot } from "@rurove/api-client/resources/meeting-bots";
import { getMinutesReview } from "@rurove/api-client/resources/minutes";
import { wordsNow } from "../saving/change-texts";
import { useChange } from "../saving/use-change";
import { changed } from "../service/changed";
import { isBotDone } from "./bot-progress";

/** Sends a bot once more that came to nothing. */
export function useBotRetry(sessionId: string, title: string) {
  const { isBusy, error, run } = useChange();
  return {
    isBusy,
    hasFailed: error !== null,
    retry: () =>
      run<MeetingBot>({
        of: `bot ${sessionId}`,
        texts: () => ({ failed: wordsNow("common.meetingBot")("notRetried", { title }) }),
        send: (client) => retryMeetingBot(client, sessionId),
        async ifLost(client) {
          const bot = await getMeetingBot(client, sessionId);
          return isBotDone(bot) ? null : bot;
        },
        onDone() {
          changed(getMeetingBot, sessionId);
          // The meeting has failed no longer: whoever shows it begins to wait for its transcript.
          changed(getMinutesReview, sessionId);
        },
      }),
  };
}
