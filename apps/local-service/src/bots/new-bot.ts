import { now } from "../store/clock";
import type { Bot } from "../store/records/bots";

/** A bot that has just been invited. */
export const newBot = (bot: Pick<Bot, "id" | "request_id" | "meeting_url"> & Partial<Bot>): Bot => ({
  bot_name: null,
  state: "queued",
  state_at: now(),
  capture_mode: "mixed",
  error_code: null,
  can_retry: false,
  stop_requested: false,
  stop_reason: null,
  grace_ends_at: null,
  grace_kind: null,
  live: true,
  started_at: null,
  language: null,
  translation: null,
  ...bot,
});
