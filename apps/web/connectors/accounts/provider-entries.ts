import type { ConnectorBinding, OrgConnectorList } from "@rurove/api-client/resources/connectors";
import { CONNECTOR_PROVIDERS, type ConnectorProvider } from "@rurove/desktop-contract/connectors";
import { enabledConnectorBindings, enabledConnectorProviders } from "../enabled-connectors";

export interface ProviderEntry {
  provider: ConnectorProvider;
  /** Usually one; what was connected earlier stays until it is disconnected. */
  accounts: readonly ConnectorBinding[];
  /** Whether the member may use it at all */
  isAvailable: boolean;
  /** Whether the service has a way to connect it yet */
  canConnect: boolean;
}

/** What the member may connect, and what he has connected and may no longer use. */
export function providerEntries(list: OrgConnectorList): ProviderEntry[] {
  const offered = list.enabled === false ? [] : enabledConnectorProviders(list);
  const accounts = enabledConnectorBindings(list);
  return CONNECTOR_PROVIDERS.map((provider) => ({
    provider,
    accounts: accounts.filter((account) => account.provider === provider),
    isAvailable: offered.includes(provider),
    canConnect: offered.includes(provider) && (list.oauth_providers ?? []).includes(provider),
  })).filter((entry) => entry.isAvailable || entry.accounts.length > 0);
}
