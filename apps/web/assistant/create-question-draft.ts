import { createStore } from "../lib/store";

/**
 * What is being typed; apart from the rest of the assistant, which needn't be drawn anew with every key. It waits for its
 * member where the field goes away: in a window that becomes narrow, on another page, during a reload.
 */
export function createQuestionDraft(userId: string, sessionId: string) {
  const key = `dk.assistant.draft:${userId}:${sessionId}`;
  const read = (): string => {
    try {
      return sessionStorage.getItem(key) ?? "";
    } catch {
      return "";
    }
  };
  const draft = createStore({ text: read() });
  draft.subscribe(() => {
    const { text } = draft.getState();
    try {
      if (text) sessionStorage.setItem(key, text);
      else sessionStorage.removeItem(key);
    } catch {
      // Then it lasts as long as the field.
    }
  });
  return draft;
}
