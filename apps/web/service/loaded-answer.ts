import type { AskingClient } from "@rurove/api-client/create-client";
import { type DefinedUseQueryResult, useQuery } from "@tanstack/react-query";
import { useLayoutEffect } from "react";
import { answerKey, answers, putAnswer, type Question } from "./answers";
import { askAgain } from "./ask-again";
import { changedTo, countChanges } from "./changed";
import { getApiClient } from "./registry";

/** What a route has asked before its page shows. */
export interface LoadedAnswer<Value> {
  readonly value: Value;
  readonly question: object;
  readonly args: readonly unknown[];
  readonly ask: (client: AskingClient) => Promise<Value>;
  readonly at: number;
  readonly changesBefore: number;
}

/** Asks for a page that is not there yet, which gets the outcome and reads it with `useLoadedAnswer`. */
export async function loadAnswer<Args extends readonly unknown[], Value>(
  question: Question<Args, Value>,
  ...args: Args
): Promise<LoadedAnswer<Value>> {
  const changesBefore = countChanges();
  const ask = (client: AskingClient) => question(client, ...args);
  // Without it there is no page, from which its member could begin to record.
  const value = await askAgain(() => ask(getApiClient()));
  return { value, question, args, ask, at: Date.now(), changesBefore };
}

/**
 * As `loadAnswer`, but waits for nothing that a part on screen knows already: the page begins with that, and asks anew as
 * soon as it is there.
 */
export async function loadKnownAnswer<Args extends readonly unknown[], Value>(
  question: Question<Args, Value>,
  ...args: Args
): Promise<LoadedAnswer<Value>> {
  const { data, dataUpdatedAt } = answers.getQueryState<Value>(answerKey(question, args)) ?? {};
  if (data === undefined || !dataUpdatedAt) return loadAnswer(question, ...args);
  const ask = (client: AskingClient) => question(client, ...args);
  return { value: data, question, args, ask, at: dataUpdatedAt, changesBefore: BEFORE_ANY_CHANGE };
}
const BEFORE_ANY_CHANGE = -1;

/** For a page that is of use without the answer, too: there it is asked for once more, and the failure told. */
export async function tryAnswer<Args extends readonly unknown[], Value>(
  question: Question<Args, Value>,
  ...args: Args
): Promise<LoadedAnswer<Value | undefined>> {
  const ask = (client: AskingClient): Promise<Value | undefined> => question(client, ...args);
  return loadAnswer(question, ...args).catch(() => ({
    value: undefined,
    question,
    args,
    ask,
    at: Date.now(),
    changesBefore: countChanges(),
  }));
}

/** As `changedTo`, for the question that the route has asked. */
export const loadedChangedTo = <Value>(value: Value, { question, args }: LoadedAnswer<Value>): void =>
  changedTo(value, question as Question<readonly unknown[], Value>, ...args);

/** As `useAnswer` of the same question, with an answer from the start. */
export function useLoadedAnswer<Value>(loaded: LoadedAnswer<Value>): DefinedUseQueryResult<Value> {
  const { value, question, args, ask, at, changesBefore } = loaded;
  const client = getApiClient();
  const queryKey = answerKey(question, args);
  const isCurrent = changesBefore === countChanges();
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each time that the route has loaded
  useLayoutEffect(() => {
    // Other parts may show an older answer, and so may this one when the route has loaded its page anew.
    const shown = answers.getQueryState(queryKey)?.dataUpdatedAt ?? at;
    if (at <= shown || value === undefined) return;
    if (isCurrent) putAnswer(queryKey, value, at);
    else void answers.invalidateQueries({ queryKey, exact: true });
  }, [loaded]);
  const answer = useQuery(
    {
      queryKey,
      queryFn: () => ask(client),
      initialData: () => value,
      initialDataUpdatedAt: at,
      staleTime: isCurrent ? Number.POSITIVE_INFINITY : 0,
    },
    answers,
  );
  return answer as DefinedUseQueryResult<Value>;
}
