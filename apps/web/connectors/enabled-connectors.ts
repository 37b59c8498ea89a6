import type { ConnectorBinding, OrgConnectorList } from "@rurove/api-client/resources/connectors";
import { CONNECTOR_PROVIDERS, type ConnectorProvider } from "@rurove/desktop-contract/connectors";

/** An older service leaves out what it has no choice about. */
type Answer = Pick<OrgConnectorList, "bindings"> & Partial<OrgConnectorList>;

/** What the organisation offers its members. The service may know more than this application. */
export function enabledConnectorProviders({
  enabled,
  tenant_enabled = enabled,
  providers,
}: Answer): ConnectorProvider[] {
  if (tenant_enabled === false) return [];
  return CONNECTOR_PROVIDERS.filter((provider) => providers?.includes(provider) ?? true);
}

/** The member's accounts, also of services that are no longer offered. */
export const enabledConnectorBindings = ({ bindings, retained = [] }: Answer): ConnectorBinding[] =>
  [...bindings, ...retained].filter(({ enabled }) => enabled);
