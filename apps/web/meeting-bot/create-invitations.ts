import { type BotInvitation, createMeetingBot } from "@rurove/api-client/resources/meeting-bots";
import { newRequestId } from "../lib/request-id";
import { wordsNow } from "../saving/change-texts";
import { sendChange } from "../saving/send-change";

type InvitationDetails = Omit<BotInvitation, "request_id">;

/** The same details later in the day are meant for the next meeting in the same room. */
const SAME_WISH_MS = 10 * 60_000;

/** Sent again without a change, an invitation is the same one: nobody gets two bots for an answer that was lost. */
export function createInvitations() {
  let last = { details: "", requestId: "", at: 0 };
  return {
    async invite(invitation: InvitationDetails, isWaitedFor: () => boolean): Promise<string> {
      const details = JSON.stringify(invitation);
      if (details !== last.details || Date.now() - last.at > SAME_WISH_MS)
        last = { details, requestId: newRequestId(), at: Date.now() };
      const { requestId: request_id } = last;
      const { id } = await sendChange(
        {
          of: "bot invitation",
          texts: () => ({
            failed: wordsNow("common.meetingBot")("notInvited", {
              title: invitation.title || invitation.meeting_url,
            }),
          }),
          send: (client) => createMeetingBot(client, { ...invitation, request_id }),
          ifLost: "again",
        },
        isWaitedFor,
      );
      last = { ...last, details: "" };
      return id;
    },
  };
}
