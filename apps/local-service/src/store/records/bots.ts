export type BotState =
  | "queued"
  | "dispatching"
  | "joining"
  | "waiting"
  | "recording"
  | "finalizing"
  | "processing"
  | "ready"
  | "failed"
  | "cancelled";

export type BotTranslation =
  { type: "one_way"; target_language: string } | { type: "two_way"; language_a: string; language_b: string };

/** The assistant that joins an outside meeting; `id` is the meeting's. */
export interface Bot {
  id: string;
  /** Of the invitation: sent again after a time-out, it invites nobody twice. */
  request_id: string;
  meeting_url: string;
  bot_name: string | null;
  state: BotState;
  /** Since when it is in that state. */
  state_at: string;
  capture_mode: "mixed" | "separate";
  error_code: string | null;
  can_retry: boolean;
  stop_requested: boolean;
  stop_reason: string | null;
  grace_ends_at: string | null;
  grace_kind: "stt" | "bot" | null;
  live: boolean;
  started_at: string | null;
  language: string | null;
  translation: BotTranslation | null;
}
