import type { AskingClient } from "@rurove/api-client/create-client";
import { getMeetingBot } from "@rurove/api-client/resources/meeting-bots";
import { getMinutesReview } from "@rurove/api-client/resources/minutes";

export interface EarlierInvitation {
  sessionId: string;
  title: string;
  folderId: string;
  context: string | null;
  botName: string | null;
  language: string | null;
}

/** What the meeting of a bot that was kept out knows for its next invitation; null if it can't be had. */
export async function loadEarlierInvitation(
  client: AskingClient,
  sessionId: string,
): Promise<EarlierInvitation | null> {
  try {
    const [{ session }, bot] = await Promise.all([
      getMinutesReview(client, sessionId),
      getMeetingBot(client, sessionId),
    ]);
    const { title, project_id: folderId, context } = session;
    return { sessionId, title, folderId, context, botName: bot.bot_name, language: bot.language };
  } catch {
    // The form is good without it.
    return null;
  }
}
