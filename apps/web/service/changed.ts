import { answerKey, answers, putAnswer, type Question } from "./answers";

let changes = 0;

/** Tells whoever has asked by himself whether the answer may be outdated on arrival. */
export const countChanges = (): number => changes;

/**
 * For whoever has changed something: every part on screen that shows the answer to this question asks anew. With fewer
 * arguments, or none, it reaches the answers to all the others, too.
 */
export function changed<Args extends readonly unknown[], Value>(
  question: Question<Args, Value>,
  ...args: Partial<Args>
): void {
  changes++;
  askAnew(answerKey(question, args));
}

/** The same for all questions. `askAllAnew` is for whoever doesn't know what has changed. */
export function everythingChanged(): void {
  changes++;
  askAnew([]);
}

function askAnew(queryKey: readonly unknown[]): void {
  // A first answer that is still on its way may tell how it was before; later ones are dropped by themselves.
  void answers.cancelQueries({ queryKey, predicate: ({ state }) => state.data === undefined });
  void answers.invalidateQueries({ queryKey });
}

/** The same when the change was answered with what is true now: nobody has to ask. */
export function changedTo<Args extends readonly unknown[], Value>(
  value: Value,
  question: Question<Args, Value>,
  ...args: Args
): void {
  changes++;
  putAnswer(answerKey(question, args), value);
}

/** The same when the change was answered with a part of what is true now: all answers to the question take it over. */
export function changedPart<Args extends readonly unknown[], Value>(
  question: Question<Args, Value>,
  withPart: (value: Value) => Value,
): void {
  changes++;
  const queryKey = answerKey(question, []);
  answers.setQueriesData<Value>({ queryKey }, (value) => value && withPart(value));
  if (answers.isFetching({ queryKey }) > 0) askAnew(queryKey);
}
