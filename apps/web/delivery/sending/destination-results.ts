import type { DestinationView, OutboxResult } from "@rurove/api-client/resources/minutes-destinations";

export const isOnItsWay = ({ state }: Partial<Pick<OutboxResult, "state">>): boolean =>
  state === "pending" || state === "sending";

/** Failed, and worth another try. */
export const isRetryable = ({ state, can_retry }: OutboxResult): boolean => state === "failed" && can_retry;

/** Has no good end yet: whoever sends there has to know of it. */
export const isUnsettled = (result: OutboxResult): boolean =>
  isOnItsWay(result) || isRetryable(result) || result.state === "unknown";

/** What went to a place, the newest first. */
export const resultsAt = (view: DestinationView | null, targetId: string | null): readonly OutboxResult[] =>
  view?.previous.filter(({ target_id }) => target_id === targetId) ?? [];

/** Those that the view knows, in the order of the ids. */
export const resultsOf = (view: DestinationView | null, ids: readonly string[]): readonly OutboxResult[] =>
  ids.flatMap((id) => view?.previous.find((result) => result.id === id) ?? []);

/** Nothing of a press has arrived or ever will, so the same may be sent anew. */
export const haveComeToNothing = (results: readonly OutboxResult[]): boolean =>
  results.length > 0 && results.every((result) => result.state === "failed" && !result.can_retry);

const KINDS: readonly OutboxResult["kind"][] = ["minutes", "transcript", "audio"];

/** As they were chosen: minutes, transcript, recordings. */
export const inOrderOfKind = (results: readonly OutboxResult[]): readonly OutboxResult[] =>
  results.toSorted((one, other) => KINDS.indexOf(one.kind) - KINDS.indexOf(other.kind));
