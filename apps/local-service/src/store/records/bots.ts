import type { MeetingBot } from "@rurove/api-client/resources/meeting-bots";

export type BotState = MeetingBot["state"];

/** The assistant that joins an outside meeting; `id` is the meeting's. */
export interface Bot extends Omit<MeetingBot, "title" | "estimate_seconds"> {
  /** Of the invitation: sent again after a time-out, it invites nobody twice. */
  request_id: string;
  meeting_url: string;
  /** Since when it is in that state. */
  state_at: string;
}
