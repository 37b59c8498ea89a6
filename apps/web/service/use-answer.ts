import { skipToken, type UseQueryResult, useQuery } from "@tanstack/react-query";
import { answerKey, answers, type Question } from "./answers";
import { getApiClient } from "./registry";

/**
 * What the service answers to a question, for as long as the component is on screen: asked again when the arguments
 * change or somebody says that the answer has `changed`, once for all components that ask the same at the same time.
 * Late answers are dropped. `refetch` asks anew and keeps the last answer meanwhile; without a question nothing is
 * asked.
 */
export function useAnswer<Args extends readonly unknown[], Value>(
  question: Question<Args, Value> | null,
  ...args: Args
): UseQueryResult<Value> {
  const client = getApiClient();
  return useQuery(
    {
      queryKey: answerKey(question, args),
      queryFn: question ? () => question(client, ...args) : skipToken,
    },
    answers,
  );
}
