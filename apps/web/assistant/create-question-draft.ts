import { createStore } from "../lib/store";
import { readSessionText, storeSessionText } from "../lib/stored-text";

/**
 * What is being typed; apart from the rest of the assistant, which needn't be drawn anew with every key. It waits for its
 * member where the field goes away: in a window that becomes narrow, on another page, during a reload.
 */
export function createQuestionDraft(userId: string, sessionId: string) {
  const key = `dk.assistant.draft:${userId}:${sessionId}`;
  const draft = createStore({ text: readSessionText(key) ?? "" });
  draft.subscribe(() => storeSessionText(key, draft.getState().text || null));
  return draft;
}
