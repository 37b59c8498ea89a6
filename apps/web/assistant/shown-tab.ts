import type { AssistantSurface } from "@rurove/api-client/resources/assistant";

const keyOf = (surface: AssistantSurface, sessionId: string) => `dk.assistant.shown:${surface}:${sessionId}`;

/** For a reload: whoever had the assistant open finds it open. */
export function rememberAssistantTab(surface: AssistantSurface, sessionId: string, shown: boolean): void {
  try {
    if (shown) sessionStorage.setItem(keyOf(surface, sessionId), "1");
    else sessionStorage.removeItem(keyOf(surface, sessionId));
  } catch {
    // Then it starts closed.
  }
}

export function wasAssistantTabShown(surface: AssistantSurface, sessionId: string): boolean {
  try {
    return sessionStorage.getItem(keyOf(surface, sessionId)) === "1";
  } catch {
    return false;
  }
}
