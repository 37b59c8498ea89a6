import { isSafeAppPath } from "./paths";
import { among, boundedText, type Guarded, nullable, recordOf } from "./record";

/** The outside services that take follow-up items, each as an issue. */
export const TRACKERS = ["backlog", "jira"] as const;
/** Those that take minutes as a whole. */
export const DESTINATIONS = ["slack", "google_drive", "notion", "zoho_crm", "dropbox"] as const;
export const CONNECTOR_PROVIDERS = [...TRACKERS, ...DESTINATIONS] as const;
export type Tracker = (typeof TRACKERS)[number];
export type Destination = (typeof DESTINATIONS)[number];
export type ConnectorProvider = Tracker | Destination;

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
