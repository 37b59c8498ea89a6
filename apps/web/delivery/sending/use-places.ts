import { useEffect, useEffectEvent } from "react";
import type { Question } from "../../service/answers";
import { useAnswer } from "../../service/use-answer";

/** Asks an account for its places, and tells why it refused. */
export function usePlaces<Args extends readonly unknown[], Value>(
  onError: (error: unknown) => void,
  question: Question<Args, Value> | null,
  ...args: Args
) {
  const answer = useAnswer(question, ...args);
  const tell = useEffectEvent(onError);
  useEffect(() => {
    if (answer.error) tell(answer.error);
  }, [answer.error]);
  return answer;
}
