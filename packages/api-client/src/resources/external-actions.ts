import type { ConnectorProvider, Tracker } from "@rurove/desktop-contract/connectors";
import type { ItemType } from "@rurove/desktop-contract/paths";
import { apiPath, withQuery } from "../api-path";
import type { ApiClient, AskingClient } from "../create-client";
import type { ItemFieldTexts } from "../item-fields";
import type { ConnectorBinding, SendState } from "./connectors";

export interface ConnectorAccount
  extends Pick<ConnectorBinding, "provider" | "label" | "connection" | "account_address"> {
  binding_id: string;
}

export interface ExternalActionResult {
  id: string;
  state: SendState;
  external_id?: string | null;
  external_url?: string | null;
  error?: string | null;
  /** Absent once the item is deleted. */
  display?: { title?: string };
}

/** An issue that an item has at another account: the member's own, or a colleague's. */
export interface IssueElsewhere {
  provider: ConnectorProvider;
  external_id: string | null;
  /** "sent" where it is absent. */
  state?: SendState;
  external_url?: string | null;
  created_by?: { display_name: string };
  /** The project that it is in, with the site that the project is on. */
  account_address?: string;
  project?: string;
}

export interface ExternalActionItem extends ItemFieldTexts {
  id: string;
  type: ItemType;
  title: string;
  detail: string | null;
  saved: boolean;
  no_source: boolean;
  csv_exported?: ConnectorProvider[];
  elsewhere?: IssueElsewhere[];
  needs_reconciliation?: boolean;
  result?: ExternalActionResult;
}

export interface ExternalActionsView {
  version: number;
  session_title: string;
  minutes_language: string;
  connectors_enabled: boolean;
  /** Without it only trackers are offered. */
  connector_providers?: ConnectorProvider[];
  /** Trackers. */
  accounts?: ConnectorAccount[];
  /** Places for whole minutes. */
  minutes_accounts?: ConnectorAccount[];
  items: ExternalActionItem[];
  results: ExternalActionResult[];
  can_execute: boolean;
  /** As `can_execute` where it is absent. */
  can_export_csv?: boolean;
}

/** Field values of a tracker's issues, by the tracker's own names. */
export type TrackerConfig = Record<string, string | string[]>;

export interface BoundExternalActionsView extends ExternalActionsView {
  account: ConnectorAccount & { provider: Tracker };
  project_id: string;
  defaults: { project: TrackerConfig | null; by_type: Partial<Record<ItemType, TrackerConfig>> };
  /** Cleared when another project is chosen. */
  sticky_fields: string[];
  previous_results: ExternalActionResult[];
}

export interface TrackerOperation {
  item_id: string;
  binding_id: string;
  config: TrackerConfig;
  due_date: string | null;
  reconciliation: "existing" | "new" | null;
  existing_outbox_id: string | null;
}

export interface BlockedOperation {
  item_id: string;
  error: {
    kind: "invalid_data" | "reconnect_required" | "provider_error" | "uncertain";
    code: string;
    message: string;
  };
  missing_fields: string[];
}

export interface ExternalActionsRequest {
  version: number;
  operations: TrackerOperation[];
}

export interface ExternalActionsPreview {
  blocked: BlockedOperation[];
  operations: TrackerOperation[];
  fingerprint: string;
  link_count: number;
}

export interface ExternalActionsOutcome {
  summary?: { created: number; blocked: number; skipped: number };
  blocked?: BlockedOperation[];
}

export interface CsvExportRequest {
  version: number;
  provider: Tracker;
  binding_id?: string;
  project_label?: string | null;
  rows: { item_id: string; fields?: Record<string, string | string[] | null> }[];
}

/** The most rows that the trackers import at once */
export const CSV_MAX_ROWS = 250;

/** The service asks the trackers before it answers. */
const LIMITS = { timeoutMs: 120_000 };

export const listExternalActions = (client: AskingClient, sessionId: string, version: number) =>
  client.get<ExternalActionsView>(
    withQuery(apiPath`minutes/${sessionId}/external-actions`, { version }),
    LIMITS,
  );

export const getExternalActionsForBinding = (
  client: AskingClient,
  sessionId: string,
  version: number,
  bindingId: string,
) =>
  client.get<BoundExternalActionsView>(
    withQuery(apiPath`minutes/${sessionId}/external-actions`, { version, binding_id: bindingId }),
    LIMITS,
  );

export const previewExternalActions = (
  client: AskingClient,
  sessionId: string,
  request: ExternalActionsRequest,
) =>
  client.ask<ExternalActionsPreview>(apiPath`minutes/${sessionId}/external-actions/preview`, request, LIMITS);

/** The same `request_key` never creates an issue twice. */
export const executeExternalActions = (
  client: ApiClient,
  sessionId: string,
  request: ExternalActionsRequest & { fingerprint: string; request_key: string },
) =>
  client.post<ExternalActionsOutcome>(
    apiPath`minutes/${sessionId}/external-actions/execute`,
    request,
    LIMITS,
  );

export const exportExternalActionsCsv = (
  client: AskingClient,
  sessionId: string,
  request: CsvExportRequest,
) => client.askBlob(apiPath`minutes/${sessionId}/external-actions/csv`, request, LIMITS);

/** Tells everybody that the file with these items is on somebody's disk. */
export const markCsvExported = (
  client: ApiClient,
  sessionId: string,
  exported: { version: number; provider: Tracker; item_ids: readonly string[] },
) => client.put(apiPath`minutes/${sessionId}/external-actions/csv`, exported);
