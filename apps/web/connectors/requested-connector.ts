import type { ConnectorProvider } from "@rurove/desktop-contract/connectors";
import { ofSession } from "../lib/of-session";
import { CONNECTOR_SETTINGS_EVENT } from "../lib/settings-events";

const requested = ofSession(() => ({ provider: null as ConnectorProvider | null }));

/** Opens the member's accounts, and begins at once to connect the one that has expired. */
export function openConnectorSettings(reconnect: ConnectorProvider | null = null): void {
  requested().provider = reconnect;
  window.dispatchEvent(new Event(CONNECTOR_SETTINGS_EVENT));
}

/** Whoever takes it acts on it, or sees that it can't be done now: it is there once. */
export function takeRequestedConnector(): ConnectorProvider | null {
  const { provider } = requested();
  requested().provider = null;
  return provider;
}
