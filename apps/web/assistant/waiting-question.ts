import type { AssistantQuestion } from "@rurove/api-client/resources/assistant";
import { readSessionText, storeSessionText } from "../lib/stored-text";

/**
 * The question whose answer is on its way. It outlives the page: asked again under the same id, it gets the same answer
 * and costs nothing more. Only its own member finds it.
 */
export function createWaitingQuestion(userId: string, sessionId: string) {
  const key = `dk.assistant.pending:${userId}:${sessionId}`;
  const read = (): AssistantQuestion | null => {
    try {
      const stored = JSON.parse(readSessionText(key) ?? "null");
      return typeof stored?.request_id === "string" ? stored : null;
    } catch {
      return null;
    }
  };
  return {
    read,
    keep: (question: AssistantQuestion): void => storeSessionText(key, JSON.stringify(question)),
    /** Another window of the page may have asked something else meanwhile. */
    forget({ request_id }: AssistantQuestion): void {
      if (read()?.request_id === request_id) storeSessionText(key, null);
    },
  };
}
