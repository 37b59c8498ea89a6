import { createHash } from "node:crypto";
import type { Store } from "../store/store";

export interface KeyedRequest {
  /** Member, meeting or account within which the caller's key is unique. */
  scope: string;
  key: string;
  body: unknown;
}

/**
 * Callers repeat a request after a time-out without knowing whether it was carried out. The same key with the same
 * body gets the first accepted answer again; refusals are forgotten, and another body is another wish.
 */
export function createAnswerOnce(store: Store) {
  const running = new Map<string, Promise<unknown>>();

  return async <T>(request: KeyedRequest, work: () => T | Promise<T>): Promise<T> => {
    const id = createHash("sha256")
      .update(JSON.stringify([request.scope, request.key, request.body]))
      .digest("hex");
    const stored = store.answers.get(id);
    if (stored) return stored.answer as T;

    const first = running.get(id) as Promise<T> | undefined;
    if (first) return first;
    const answering = Promise.resolve()
      .then(work)
      .then((answer) => {
        store.answers.put({ id, answer });
        return answer;
      })
      .finally(() => running.delete(id));
    running.set(id, answering);
    return answering;
  };
}
