import { useEffect, useRef } from "react";
import { pauseBefore } from "../awaited/ask-until";
import type { Question } from "../service/answers";
import { useAnswer } from "../service/use-answer";

/** Asks again and again until the answer is the last one. What failed is asked again, too. */
export function useFollowedAnswer<Args extends readonly unknown[], Value>(
  question: Question<Args, Value> | null,
  isLast: (value: Value) => boolean,
  ...args: Args
) {
  const answer = useAnswer(question, ...args);
  const { data, dataUpdatedAt, errorUpdatedAt, refetch } = answer;
  const isOver = !question || (data !== undefined && isLast(data));
  const answers = useRef(0);
  // biome-ignore lint/correctness/useExhaustiveDependencies: every answer begins a new wait, the same one again included
  useEffect(() => {
    if (isOver) return;
    const timer = setTimeout(() => void refetch(), pauseBefore(answers.current++));
    return () => clearTimeout(timer);
  }, [isOver, dataUpdatedAt, errorUpdatedAt, refetch]);
  return answer;
}
