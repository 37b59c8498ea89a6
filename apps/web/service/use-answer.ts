import type { ApiClient } from "@rurove/api-client/create-client";
import { QueryClient, skipToken, type UseQueryResult, useQuery } from "@tanstack/react-query";
import { getApiClient } from "./registry";

/** A request wrapper: asks the service something that changes nothing there. */
export type Question<Args extends readonly unknown[], Value> = (
  client: ApiClient,
  ...args: Args
) => Promise<Value>;

const answers = new QueryClient({
  defaultOptions: {
    queries: {
      // The shell knows better than the browser whether the service can be reached.
      networkMode: "always",
      retry: false,
      refetchOnWindowFocus: false,
      refetchOnReconnect: false,
      // Nobody is shown an answer that somebody else has read earlier.
      gcTime: 0,
    },
  },
});

/**
 * What the service answers to a question, for as long as the component is on screen: asked again when the arguments
 * change, once for all components that ask the same at the same time. Late answers are dropped. `refetch` asks anew
 * and keeps the last answer meanwhile; without a question nothing is asked.
 */
export function useAnswer<Args extends readonly unknown[], Value>(
  question: Question<Args, Value> | null,
  ...args: Args
): UseQueryResult<Value> {
  // A new session has a new client, and with it new answers.
  const client = getApiClient();
  return useQuery(
    {
      queryKey: [numberOf(client), question && numberOf(question), ...args],
      queryFn: question ? () => question(client, ...args) : skipToken,
    },
    answers,
  );
}

const numbers = new WeakMap<object, number>();
let lastNumber = 0;

/** Functions and clients can't stand in a key themselves. */
function numberOf(thing: object): number {
  const known = numbers.get(thing) ?? ++lastNumber;
  numbers.set(thing, known);
  return known;
}
