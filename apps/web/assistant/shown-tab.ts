import type { AssistantSurface } from "@rurove/api-client/resources/assistant";
import { readSessionText, storeSessionText } from "../lib/stored-text";

const keyOf = (surface: AssistantSurface, sessionId: string) => `dk.assistant.shown:${surface}:${sessionId}`;

/** For a reload: whoever had the assistant open finds it open. */
export const rememberAssistantTab = (surface: AssistantSurface, sessionId: string, shown: boolean): void =>
  storeSessionText(keyOf(surface, sessionId), shown ? "1" : null);

export const wasAssistantTabShown = (surface: AssistantSurface, sessionId: string): boolean =>
  readSessionText(keyOf(surface, sessionId)) === "1";
