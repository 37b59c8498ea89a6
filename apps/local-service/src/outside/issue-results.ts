import type { MinutesItem } from "../drafting/minutes-item";
import { minutesOf } from "../rules/meeting-state";
import type { Binding } from "../store/records/connectors";
import type { Delivery, IssueContent } from "../store/records/deliveries";
import type { Minutes } from "../store/records/minutes";
import type { Store } from "../store/store";
import { systemRecord } from "./reasons";

export type IssueDelivery = Delivery & { content: IssueContent };

/** Every issue made from a meeting's items, newest first. */
export const issuesOf = (store: Store, sessionId: string): IssueDelivery[] =>
  store.deliveries
    .where((delivery) => delivery.session_id === sessionId)
    .filter((delivery): delivery is IssueDelivery => delivery.content.kind === "issue")
    .sort((a, b) => b.created_at.localeCompare(a.created_at));

/**
 * Keys of the items that a version and its forerunners knew, back to the last one written by the AI: a matter keeps its
 * key while people correct the minutes, and gets a new one when they are drafted anew.
 */
const keysSinceDrafting = (store: Store, { session_id, version }: Minutes): Set<string> => {
  const forerunners = minutesOf(store, { id: session_id }).filter((minutes) => minutes.version <= version);
  const drafted = forerunners.findIndex(({ source }) => source === "ai");
  const lineage = drafted < 0 ? forerunners : forerunners.slice(0, drafted + 1);
  return new Set(lineage.flatMap(({ items }) => items.map(({ document_key }) => document_key)));
};

export const issuesOfItem = (issues: IssueDelivery[], { document_key }: MinutesItem): IssueDelivery[] =>
  issues.filter(({ content }) => content.document_key === document_key);

/** It exists, will soon, or nobody knows: made once more, it could be there twice. */
export const mayExist = ({ state }: Pick<Delivery, "state">): boolean =>
  state !== "failed" && state !== "skipped";

/** Whoever has made it: an item gets one issue in a project, and that is a project on its site. */
export const issueInProject = (
  store: Store,
  issues: IssueDelivery[],
  { document_key }: Pick<IssueContent, "document_key">,
  { provider, account_address }: Binding,
  project: string,
): IssueDelivery | undefined =>
  issues.find(
    (issue) =>
      mayExist(issue) &&
      issue.content.document_key === document_key &&
      issue.provider === provider &&
      issue.target_id === project &&
      store.bindings.get(issue.binding_id)?.account_address === account_address,
  );

/** Issues of items that an earlier drafting made: one of them may be what an item of today means. */
export const earlierIssues = (store: Store, issues: IssueDelivery[], minutes: Minutes): IssueDelivery[] => {
  const known = keysSinceDrafting(store, minutes);
  return issues.filter(({ state, content }) => state === "sent" && !known.has(content.document_key));
};

export const issueView = (
  { id, state, external_id, external_url, reason, content }: IssueDelivery,
  minutes: Minutes,
) => {
  const item = minutes.items.find(({ document_key }) => document_key === content.document_key);
  return {
    id,
    state,
    external_id,
    external_url,
    error: systemRecord(state, reason),
    ...(item && { display: { title: item.title } }),
  };
};
