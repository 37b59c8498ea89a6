import type { ConnectorAccount, ExternalActionsView } from "@rurove/api-client/resources/external-actions";
import { type ConnectorProvider, TRACKERS } from "@rurove/desktop-contract/connectors";
import { expect, it } from "vitest";
import { connectorProviderLabels } from "../../connectors/connector-providers";
import { menuGroupsOf } from "./menu-groups";

const account = (provider: ConnectorProvider, label: string, account_address = ""): ConnectorAccount => ({
  binding_id: `${provider}-${label}`,
  provider,
  label,
  account_address,
  connection: "connected",
});
const view = (own: Partial<ExternalActionsView>) =>
  ({ connectors_enabled: true, ...own }) as ExternalActionsView;

it.each<[string, Partial<ExternalActionsView>, Record<string, string[]>]>([
  [
    "a service that doesn't say what it offers has trackers",
    {},
    { tasks: TRACKERS.map((tracker) => connectorProviderLabels[tracker]) },
  ],
  ["nothing is offered", { connector_providers: [] }, {}],
  ["only what this application doesn't know", { connector_providers: ["fax" as never] }, {}],
  ["switched off", { connectors_enabled: false, accounts: [account("jira", "A")] }, {}],
  [
    "several accounts of one service are told apart, and places of one kind keep their order",
    {
      connector_providers: ["dropbox", "google_drive", "slack", "backlog"],
      accounts: [account("backlog", "みなと計器")],
      minutes_accounts: [
        account("dropbox", ""),
        account("slack", "営業"),
        account("slack", "", "minato.slack.com"),
        account("fax" as never, "受付"),
      ],
    },
    {
      messages: ["Slack — 営業", "Slack — minato.slack.com"],
      storage: ["Google Drive", "Dropbox"],
      tasks: ["Backlog"],
    },
  ],
])("%s", (_case, own, offered) => {
  const { groups } = menuGroupsOf(view(own), ({ label }) => label);
  const names = groups.map(({ group, places }) => [group, places.map(({ name }) => name)]);
  expect(Object.fromEntries(names)).toEqual(offered);
});
