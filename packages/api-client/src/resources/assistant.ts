import { apiPath, withQuery } from "../api-path";
import type { ApiClient, AskingClient } from "../create-client";

const QUESTION_TIMEOUT_MS = 120_000;
export const ASSISTANT_QUESTION_MAX_LENGTH = 1000;
/** Of a conversation's title and of an own suggestion's label. */
export const ASSISTANT_TITLE_MAX_LENGTH = 60;

export const ASSISTANT_SURFACES = ["live", "review"] as const;
export type AssistantSurface = (typeof ASSISTANT_SURFACES)[number];

export const ASSISTANT_PRESETS = {
  live: ["so_far", "last_10_minutes", "closing_check", "open_points"],
  review: ["three_lines", "follow_up_mail", "todo_by_owner", "next_agenda"],
} as const satisfies Record<AssistantSurface, readonly string[]>;

export interface AssistantBlock {
  kind: "text" | "draft" | "general";
  text: string;
}

export interface AssistantSource {
  number: number;
  id: string;
  seq: number;
  speaker_key: string;
  t_start_ms: number | null;
  t_end_ms: number | null;
  text_original: string;
  line_start: number | null;
  edited: boolean;
  cut: boolean;
}

export interface AssistantTurn {
  request_id: string;
  conversation_id: string;
  asked_at: string;
  preset?: string | null;
  custom_id?: string | null;
  text: string;
  answer: {
    blocks: AssistantBlock[];
    sources: AssistantSource[];
    not_found: boolean;
    as_of_ms: number | null;
  };
}

export interface AssistantConversation {
  id: string;
  title: string | null;
  first_preset: string | null;
  first_question: string | null;
  last_at: string;
  count: number;
}

export interface AssistantRecord {
  enabled: boolean;
  conversations: AssistantConversation[];
  conversation: { id: string; turns: AssistantTurn[] } | null;
}

export interface AssistantQuestion {
  /** One id is answered, and paid for, once. */
  request_id: string;
  surface: AssistantSurface;
  conversation_id: string | null;
  preset?: string;
  custom_id?: string;
  text?: string;
  language: string;
}

export const getAssistant = (client: AskingClient, sessionId: string, conversationId?: string) =>
  client.get<AssistantRecord>(
    withQuery(apiPath`sessions/${sessionId}/assistant`, { conversation_id: conversationId }),
  );

export const askAssistant = (client: AskingClient, sessionId: string, question: AssistantQuestion) =>
  client.ask<AssistantTurn>(apiPath`sessions/${sessionId}/assistant/questions`, question, {
    timeoutMs: QUESTION_TIMEOUT_MS,
  });

export const renameAssistantConversation = (
  client: ApiClient,
  sessionId: string,
  conversationId: string,
  title: string,
) =>
  client.patch<AssistantConversation>(
    apiPath`sessions/${sessionId}/assistant/conversations/${conversationId}`,
    { title },
  );

export async function deleteAssistantConversation(
  client: ApiClient,
  sessionId: string,
  conversationId: string,
): Promise<void> {
  await client.delete(apiPath`sessions/${sessionId}/assistant/conversations/${conversationId}`);
}
