import type { ConnectorProvider } from "@rurove/desktop-contract/connectors";
import type { ItemType } from "@rurove/desktop-contract/paths";

/** Settings of an issue as the tracker names them. */
export type IssueConfig = Record<string, string | string[]>;

/** A member's account at an outside service. */
export interface Binding {
  id: string;
  account_id: string;
  member_id: string;
  provider: ConnectorProvider;
  /** Backlog space, Jira site, or the provider's one address. */
  account_address: string;
  label: string;
  connection: "connected" | "expired" | "not_connected" | "unsupported";
  /** False once disconnected: hidden, but it keeps its history and its last choices. */
  enabled: boolean;
  /** The provider is no longer offered; the account stays until it is disconnected. */
  retained: boolean;
  defaults: { project: IssueConfig | null; by_type: Partial<Record<ItemType, IssueConfig>> };
}
