import { refusalOf } from "../service/refusal";

const FIRST_PAUSES_MS = [1000, 2000, 3000];

/** What is done soon is seen soon, and nobody asks every second for something that takes its time. */
export const pauseBefore = (question: number, usualMs = 5000): number => FIRST_PAUSES_MS[question] ?? usualMs;

/** Nothing will come of asking again. */
const FOR_GOOD = ["signedOut", "notFound", "notAllowed"];

/**
 * Asks again and again until an answer has an outcome. A question that fails on the way is asked again. Rejects when
 * `signal` fires, and when the meeting is no longer the member's to see.
 */
export async function askUntil<Value, Outcome>(
  ask: () => Promise<Value>,
  outcomeOf: (value: Value) => Outcome | null,
  signal: AbortSignal,
): Promise<Outcome> {
  for (let questions = 0; ; questions++) {
    signal.throwIfAborted();
    const answer = await ask().then(
      (value) => ({ value }),
      (error: unknown) => {
        if (FOR_GOOD.includes(refusalOf(error).kind)) throw error;
        return null;
      },
    );
    signal.throwIfAborted();
    const outcome = answer && outcomeOf(answer.value);
    if (outcome) return outcome;
    await pause(pauseBefore(questions), signal);
  }
}

export const pause = (ms: number, signal: AbortSignal) =>
  new Promise<void>((resolve, reject) => {
    signal.throwIfAborted();
    const giveUp = () => {
      clearTimeout(timer);
      reject(signal.reason);
    };
    const timer = setTimeout(() => {
      signal.removeEventListener("abort", giveUp);
      resolve();
    }, ms);
    signal.addEventListener("abort", giveUp);
  });
