import { isSafeAppPath } from "./paths";
import { among, boundedText, type Guarded, nullable, recordOf } from "./record";

/** The outside services that minutes and follow-up items can go to. */
export const CONNECTOR_PROVIDERS = [
  "backlog",
  "dropbox",
  "google_drive",
  "jira",
  "notion",
  "slack",
  "zoho_crm",
] as const;
export type ConnectorProvider = (typeof CONNECTOR_PROVIDERS)[number];

const WHITE_SPACE = /\s/;

/** Connecting an account goes through the system browser. */
export const isDesktopConnectorInput = recordOf({
  provider: among(CONNECTOR_PROVIDERS),
  /** The account to connect. */
  address: (value): value is string => boundedText(value, 2048) && value !== "" && !WHITE_SPACE.test(value),
  label: nullable((value): value is string => boundedText(value, 256)),
  returnPath: isSafeAppPath,
});
export type DesktopConnectorInput = Guarded<typeof isDesktopConnectorInput>;

export const isDesktopConnectorReceipt = recordOf({
  provider: among(CONNECTOR_PROVIDERS),
  state: among(["connected"]),
});
export type DesktopConnectorReceipt = Guarded<typeof isDesktopConnectorReceipt>;
