import type { ConnectorProvider } from "@rurove/desktop-contract/connectors";
import { CONNECTOR_SETTINGS_EVENT } from "../lib/settings-events";

let requested: ConnectorProvider | null = null;

/** Opens the member's accounts, and begins at once to connect the one that has expired. */
export function openConnectorSettings(reconnect: ConnectorProvider | null = null): void {
  requested = reconnect;
  window.dispatchEvent(new Event(CONNECTOR_SETTINGS_EVENT));
}

/** Whoever takes it acts on it: it is there once. */
export function takeRequestedConnector(): ConnectorProvider | null {
  const provider = requested;
  requested = null;
  return provider;
}
