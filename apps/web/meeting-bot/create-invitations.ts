import type { ApiClient } from "@rurove/api-client/create-client";
import { type BotInvitation, createMeetingBot } from "@rurove/api-client/resources/meeting-bots";
import { newRequestId } from "../lib/request-id";

type InvitationDetails = Omit<BotInvitation, "request_id">;

/** Sent again without a change, an invitation is the same one: nobody gets two bots for an answer that was lost. */
export function createInvitations() {
  let last = { details: "", requestId: "" };
  return {
    async invite(client: ApiClient, invitation: InvitationDetails): Promise<string> {
      const details = JSON.stringify(invitation);
      if (details !== last.details) last = { details, requestId: newRequestId() };
      return (await createMeetingBot(client, { ...invitation, request_id: last.requestId })).id;
    },
  };
}
