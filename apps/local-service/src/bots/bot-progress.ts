import { now, since } from "../store/clock";
import type { Bot, BotState } from "../store/records/bots";
import type { Meeting, MeetingStatus } from "../store/records/meetings";

/** Where the bot goes by itself, and after how many seconds. */
export const NEXT_STATE: Partial<Record<BotState, { state: BotState; seconds: number }>> = {
  queued: { state: "dispatching", seconds: 1 },
  dispatching: { state: "joining", seconds: 2 },
  joining: { state: "waiting", seconds: 2 },
  // Somebody in the meeting lets it in.
  waiting: { state: "recording", seconds: 5 },
  finalizing: { state: "processing", seconds: 2 },
  processing: { state: "ready", seconds: 8 },
};

const MEETING_STATUS: Record<BotState, MeetingStatus> = {
  queued: "recording",
  dispatching: "recording",
  joining: "recording",
  waiting: "recording",
  recording: "recording",
  finalizing: "transcribing",
  processing: "transcribing",
  ready: "stopped",
  failed: "failed",
  cancelled: "failed",
};

export const isInMeeting = ({ state }: Bot): boolean => MEETING_STATUS[state] === "recording";

/** Moves the bot on, and its meeting with it. */
export function setBotState(bot: Bot, meeting: Meeting, state: BotState): void {
  bot.state = state;
  bot.state_at = now();
  meeting.status = MEETING_STATUS[state];
  if (state === "recording") {
    bot.started_at = bot.state_at;
    meeting.started_at = bot.state_at;
  }
  if (!isInMeeting(bot)) {
    meeting.ended_at ??= bot.state_at;
    meeting.duration_seconds ??= bot.started_at ? Math.round(since(bot.started_at) / 1000) : 0;
  }
  if (state === "failed") {
    bot.can_retry = meeting.transcript.segments.length > 0;
    meeting.failure_reason = bot.error_code;
  }
}
