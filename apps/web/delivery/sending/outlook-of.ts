import type { DestinationSendState } from "./create-destination-send";
import { type DestinationChoice, destinationChoiceKey } from "./destination-choice";
import { haveComeToNothing, isOnItsWay, isRetryable, resultsAt, resultsOf } from "./destination-results";

export interface Outlook {
  /**
   * What a press would do, or why it can do nothing: all that went there before, by whomever, counts.
   *
   * - "uncertain": it may be there already, and only a look there can tell
   * - "processing": something is on its way
   * - "lastFailed": what has failed there is tried again instead
   * - "done": this very choice has been sent from here
   */
  says: "ready" | "posting" | "accepted" | "uncertain" | "processing" | "lastFailed" | "done" | Failure;
  canSend: boolean;
}
type Failure = NonNullable<DestinationSendState["failure"]>["kind"];

/** There is something to tell: pressed before, or in the way of a press. */
export const isTold = (says: Outlook["says"]): says is Exclude<Outlook["says"], "ready" | "posting"> =>
  says !== "ready" && says !== "posting";

export function outlookOf(state: DestinationSendState, choice: DestinationChoice): Outlook {
  const { view, step, tracked, accepted, failure } = state;
  const key = destinationChoiceKey(choice);
  const there = resultsAt(view, choice.target_id);
  const followed = resultsOf(view, tracked);

  const blocked = (says: Outlook["says"]): Outlook => ({ says, canSend: false });
  if (step !== "idle") return blocked(step);
  // What went there before isn't known yet.
  if (!view) return blocked("ready");
  // No other place takes them either.
  if (failure?.kind === "outdated") return blocked("outdated");
  // Pressed once more it is the same request, whatever is there by now.
  if (failure?.wish === key) return { says: failure.kind, canSend: true };
  if (there.some(({ id }) => id === failure?.wish)) return blocked(failure?.kind as Failure);
  if (there.some(({ state: own }) => own === "unknown")) return blocked("uncertain");
  if ([...there, ...followed].some(isOnItsWay)) return blocked("processing");
  if (there.some(isRetryable)) return blocked("lastFailed");
  // Who has sent nothing here came to try again what had failed.
  const isRetry = Object.keys(accepted).length === 0;
  const own = isRetry ? followed.filter((one) => there.includes(one)) : resultsOf(view, accepted[key] ?? []);
  if (haveComeToNothing(own)) return { says: "failed", canSend: true };
  const isMended = isRetry && own.some((one) => one.kind !== "audio" && one.state === "sent");
  if (accepted[key] || isMended) return blocked("done");
  return { says: "ready", canSend: true };
}
