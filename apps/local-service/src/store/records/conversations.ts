export interface AnswerSource {
  number: number;
  id: string;
  seq: number;
  speaker_key: string;
  t_start_ms: number | null;
  t_end_ms: number | null;
  text_original: string;
  line_start: number | null;
}

export interface AssistantAnswer {
  /** Markdown in which `[n]` cites source n. */
  blocks: { kind: "text" | "draft" | "general"; text: string }[];
  sources: AnswerSource[];
  not_found: boolean;
  as_of_ms: number | null;
}

export interface AssistantTurn {
  request_id: string;
  preset: string | null;
  custom_id: string | null;
  text: string;
  asked_at: string;
  answer: AssistantAnswer;
}

/** A member's chat with the assistant about one meeting. */
export interface Conversation {
  id: string;
  member_id: string;
  session_id: string;
  title: string | null;
  turns: AssistantTurn[];
}
