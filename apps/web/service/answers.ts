import type { AskingClient } from "@rurove/api-client/create-client";
import { notifyManager, QueryClient } from "@tanstack/react-query";
import { keepUnchanged } from "./keep-unchanged";
import { getApiClient } from "./registry";

/** A request wrapper: asks the service something that changes nothing there. */
export type Question<Args extends readonly unknown[], Value> = (
  client: AskingClient,
  ...args: Args
) => Promise<Value>;

// Before the next picture: nobody sees once more what has just been changed.
notifyManager.setScheduler(queueMicrotask);

/** What the parts on screen show of the service. */
export const answers = new QueryClient({
  defaultOptions: {
    queries: {
      // The shell knows better than the browser whether the service can be reached.
      networkMode: "always",
      retry: false,
      refetchOnWindowFocus: false,
      refetchOnReconnect: false,
      // Nobody is shown an answer that somebody else has read earlier.
      gcTime: 0,
      structuralSharing: keepUnchanged,
    },
  },
});

/** A new session has a new client, and with it new answers. */
export const answerKey = (question: object | null, args: readonly unknown[]) => [
  numberOf(getApiClient()),
  question && numberOf(question),
  // What is left out at the end and what is undefined there ask the same.
  ...args.slice(0, args.findLastIndex((value) => value !== undefined) + 1),
];

const numbers = new WeakMap<object, number>();
let lastNumber = 0;

/**
 * The same question, put in another way: once more after a failure, or in a queue with others. Its answers are those of
 * the question, so whoever says that they have `changed` reaches them.
 */
export function askedAs<Args extends readonly unknown[], Value>(
  question: Question<Args, Value>,
  ask: Question<Args, Value>,
): Question<Args, Value> {
  numbers.set(ask, numberOf(question));
  return ask;
}

/** Functions and clients can't stand in a key themselves. */
function numberOf(thing: object): number {
  const known = numbers.get(thing) ?? ++lastNumber;
  numbers.set(thing, known);
  return known;
}

/** Takes an answer that arrived some other way. One that is still on its way was asked for earlier, and is dropped. */
export function putAnswer<Value>(queryKey: readonly unknown[], value: Value, updatedAt = Date.now()): void {
  void answers.cancelQueries({ queryKey, exact: true });
  answers.setQueryData(queryKey, value, { updatedAt });
}
