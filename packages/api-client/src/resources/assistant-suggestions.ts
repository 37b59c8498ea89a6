import { apiPath } from "../api-path";
import type { ApiClient, AskingClient } from "../create-client";
import type { AssistantSurface } from "./assistant";

export interface SuggestionSlot {
  kind: "preset" | "custom";
  id: string;
  pinned: boolean;
}

export interface SuggestionDraft {
  label: string;
  question: string;
}

export interface AssistantSuggestions {
  enabled: boolean;
  limits: { label_max_length: number; question_max_length: number; custom_max: number; pinned_max: number };
  layout: Record<AssistantSurface, SuggestionSlot[]>;
  custom: (SuggestionDraft & { id: string })[];
}

const SUGGESTIONS = apiPath`members/me/assistant-suggestions`;

export const listAssistantSuggestions = (client: AskingClient) =>
  client.get<AssistantSuggestions>(SUGGESTIONS);

export const addAssistantSuggestion = (
  client: ApiClient,
  suggestion: SuggestionDraft,
  pinOn?: AssistantSurface,
) => client.post<AssistantSuggestions>(SUGGESTIONS, { ...suggestion, pin_on: pinOn });

export const updateAssistantSuggestion = (client: ApiClient, id: string, changes: SuggestionDraft) =>
  client.patch<AssistantSuggestions>(`${SUGGESTIONS}/${encodeURIComponent(id)}`, changes);

export const deleteAssistantSuggestion = (client: ApiClient, id: string) =>
  client.delete<AssistantSuggestions>(`${SUGGESTIONS}/${encodeURIComponent(id)}`);

export const setAssistantSuggestionLayout = (
  client: ApiClient,
  surface: AssistantSurface,
  items: SuggestionSlot[],
) => client.put<AssistantSuggestions>(`${SUGGESTIONS}/layout/${surface}`, { items });
