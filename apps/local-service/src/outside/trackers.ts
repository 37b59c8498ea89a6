import type { ConnectorChoice, ConnectorOptions } from "@rurove/api-client/resources/connectors";
import type { Tracker } from "@rurove/desktop-contract/connectors";
import type { Binding } from "../store/records/connectors";
import type { Folder } from "../store/records/folders";
import type { Store } from "../store/store";
import { companyDataFor } from "./company-data/company-data-for";

/** What a tracker offers for a new issue; it needs to know the project before it can tell more than the projects. */
export function trackerChoices(
  store: Store,
  binding: Binding,
  folder: Folder,
  project: string | undefined,
): ConnectorOptions {
  const { projects, choices } = companyDataFor(store, binding);
  if (!projects.some(({ value }) => value === project)) return { projects };
  const assignees = folder.member_ids.flatMap((id) => {
    const user = store.users.get(id);
    return user ? [{ value: user.id, label: user.display_name }] : [];
  });
  return { projects, ...choices[binding.provider as Tracker], assignees };
}

/** The issues of a company's tracker: those that were always there, and those that were sent. */
export function trackerIssues(store: Store, { provider, member_id }: Binding): ConnectorChoice[] {
  const org_id = store.members.get(member_id)?.org_id;
  const sent = store.deliveries.where(
    (delivery) =>
      delivery.provider === provider &&
      delivery.state === "sent" &&
      store.members.get(delivery.member_id)?.org_id === org_id,
  );
  return [
    ...companyDataFor(store, { member_id }).issues,
    ...sent.flatMap(({ external_id, content }) =>
      external_id && content.kind === "issue" ? [{ value: external_id, label: content.title }] : [],
    ),
  ];
}

/** What each tracker calls the page of an issue. */
const ISSUE_PAGES: Record<Tracker, string> = { backlog: "view", jira: "browse" };

export const issueUrl = (tracker: Tracker, address: string, key: string): string =>
  `https://${address}/${ISSUE_PAGES[tracker]}/${key}`;
