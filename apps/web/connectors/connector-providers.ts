import type { ConnectorProvider } from "@rurove/desktop-contract/connectors";

/** Names are the same in every language. */
export const connectorProviderLabels: Readonly<Record<ConnectorProvider, string>> = {
  backlog: "Backlog",
  jira: "Jira",
  slack: "Slack",
  google_drive: "Google Drive",
  notion: "Notion",
  zoho_crm: "Zoho CRM",
  dropbox: "Dropbox",
};

/** In the order in which members choose where something goes. */
export const CONNECTOR_GROUPS = ["documents", "crm", "messages", "storage", "tasks"] as const;
export type ConnectorGroup = (typeof CONNECTOR_GROUPS)[number];

const GROUPS: Readonly<Record<ConnectorProvider, ConnectorGroup>> = {
  backlog: "tasks",
  jira: "tasks",
  slack: "messages",
  google_drive: "storage",
  notion: "documents",
  zoho_crm: "crm",
  dropbox: "storage",
};
export const connectorCategoryOf = (provider: ConnectorProvider): ConnectorGroup => GROUPS[provider];

/** The ground that a provider's initial stands on. */
export const CONNECTOR_PROVIDER_COLORS: Readonly<Record<ConnectorProvider, string>> = {
  backlog: "bg-ok-600",
  jira: "bg-brand-600",
  slack: "bg-warn-700",
  google_drive: "bg-navy",
  notion: "bg-ink-900",
  zoho_crm: "bg-ink-700",
  dropbox: "bg-brand-800",
};
