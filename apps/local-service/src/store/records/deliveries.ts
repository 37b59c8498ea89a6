import type { ConnectorProvider } from "@rurove/desktop-contract/connectors";
import type { IssueConfig } from "./connectors";

export type SendState = "pending" | "sending" | "sent" | "failed" | "unknown" | "skipped";

/** Something sent, or still to be sent, to an outside service. */
export interface Delivery {
  id: string;
  session_id: string;
  minutes_version: number;
  member_id: string;
  binding_id: string;
  provider: ConnectorProvider;
  content: IssueContent | FileContent;
  /** Project, folder, page, channel or customer. */
  target_id: string;
  target_label: string;
  state: SendState;
  /** Why it failed, as a code. */
  reason: string | null;
  can_retry: boolean;
  /** Rests where it is until a lever lets it go. */
  held: boolean;
  external_id: string | null;
  external_url: string | null;
  created_at: string;
  /** Kept by every retry, so that the outside service never takes the same thing twice. */
  idempotency_key: string;
  /** Outcomes so far, oldest first. */
  receipts: Receipt[];
}

export interface IssueContent {
  kind: "issue";
  /** Follows the item through later versions. */
  document_key: string;
  title: string;
  description: string;
  config: IssueConfig;
  due_date: string | null;
}

export type FileFormat = "docx" | "md" | "gdoc";

export interface FileContent {
  kind: "minutes" | "transcript" | "audio";
  /** Null for a page, a note or a post. */
  file_name: string | null;
  format: FileFormat | null;
  title: string;
  /** As it was when it was sent; null for recorded sound. */
  text: string | null;
  recording_id: string | null;
}

export interface Receipt {
  id: string;
  result: SendState;
  at: string;
  detail: string;
}

/** How deliveries to a provider end, set by a lever. */
export interface DeliveryPlan {
  /** The provider. */
  id: ConnectorProvider;
  end: SendState;
  reason: string | null;
  can_retry: boolean;
  hold: boolean;
  /** Keeps new issues from being made at all. */
  block: BlockKind | null;
}

export const BLOCK_KINDS = ["invalid_data", "reconnect_required", "provider_error", "uncertain"] as const;
export type BlockKind = (typeof BLOCK_KINDS)[number];

/** An item that was written to a file for a tracker. */
export interface CsvExport {
  /** `<meeting>.<document key>.<provider>` */
  id: string;
}
