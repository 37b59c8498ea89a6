import type { ConnectorProvider } from "@rurove/desktop-contract/connectors";
import { apiPath, withQuery } from "../api-path";
import type { ApiClient, AskingClient } from "../create-client";

export interface ConnectorBinding {
  id: string;
  account_id: string;
  provider: ConnectorProvider;
  account_address: string;
  label: string;
  connection: "connected" | "expired" | "not_connected" | "unsupported";
  enabled: boolean;
}

export interface OrgConnectorList {
  enabled: boolean;
  tenant_enabled: boolean;
  providers: ConnectorProvider[];
  oauth_providers: ConnectorProvider[];
  bindings: ConnectorBinding[];
  /** Accounts of services that are no longer offered. */
  retained: ConnectorBinding[];
}

export interface ConnectorChoice {
  value: string;
  label: string;
}

export type ConnectorOptions = Partial<
  Record<
    | "projects"
    | "issue_types"
    | "priorities"
    | "milestones"
    | "categories"
    | "assignees"
    | "labels"
    | "components",
    ConnectorChoice[]
  >
>;

export type SendState = "pending" | "sending" | "sent" | "failed" | "unknown" | "skipped";

export interface ConnectorHistoryReceipt {
  id: string;
  result: SendState;
  at: string;
  detail: string;
  external_id: string;
  external_url: string;
  approved_by: { display_name: string } | null;
}

export interface ConnectorHistoryEntry {
  outbox_id: string;
  item_title: string | null;
  minutes_delivery: "minutes" | "transcript" | "audio" | null;
  /** The meeting that it comes from */
  session?: { id: string; title: string };
  provider: ConnectorProvider;
  target_label: string;
  state: SendState;
  can_retry: boolean;
  created_at: string;
  idempotency_key: string;
  /** Oldest first. */
  receipts: ConnectorHistoryReceipt[];
}

export interface ConnectorHistoryPage {
  entries: ConnectorHistoryEntry[];
  next_cursor: string | null;
}

export interface ConnectorRetryResult {
  state: SendState;
  receipt?: ConnectorHistoryReceipt;
}

/** A folder's connectors, or the organisation's without a folder. */
export interface ConnectorScope {
  projectId?: string;
}

/** The service asks the trackers before it answers. */
const TRACKER_LIMITS = { timeoutMs: 120_000 };

const connectorsOf = ({ projectId }: ConnectorScope) =>
  projectId === undefined ? apiPath`orgs/connectors` : apiPath`projects/${projectId}/connectors`;

export const listConnectors = (client: AskingClient, scope: ConnectorScope = {}) =>
  client.get<OrgConnectorList>(connectorsOf(scope));

export const getConnectorOptions = (
  client: AskingClient,
  scope: ConnectorScope,
  provider: ConnectorProvider,
  query: { project?: string; binding_id?: string } = {},
) =>
  client.get<ConnectorOptions>(
    withQuery(`${connectorsOf(scope)}/${provider}/options`, {
      project: query.project,
      binding_id: query.binding_id,
    }),
    TRACKER_LIMITS,
  );

export const searchConnectorIssues = (
  client: AskingClient,
  scope: ConnectorScope,
  provider: ConnectorProvider,
  query: { q: string; project?: string; binding_id?: string },
) =>
  client.get<{ issues: ConnectorChoice[] }>(
    withQuery(`${connectorsOf(scope)}/${provider}/issues`, {
      q: query.q,
      project: query.project,
      binding_id: query.binding_id,
    }),
    TRACKER_LIMITS,
  );

export const startConnectorOAuth = (
  client: AskingClient,
  request: { provider: ConnectorProvider; address: string; return_to: string },
) => client.ask<{ authorize_url: string }>(apiPath`orgs/connectors/oauth/start`, request);

export const disconnectConnector = (client: ApiClient, accountId: string) =>
  client.delete(apiPath`orgs/connectors/${accountId}/connection`);

export const listConnectorHistory = (client: AskingClient, projectId: string, cursor?: string) =>
  client.get<ConnectorHistoryPage>(withQuery(apiPath`projects/${projectId}/connector-history`, { cursor }));

export const retryConnectorHistory = (client: ApiClient, projectId: string, outboxId: string) =>
  client.post<ConnectorRetryResult>(apiPath`projects/${projectId}/connector-history/${outboxId}/retry`, {});
