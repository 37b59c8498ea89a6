import type { ConnectorProvider } from "@rurove/desktop-contract/connectors";
import { CONNECTOR_PROVIDER_COLORS, connectorProviderLabels } from "./connector-providers";

/** Stands for a service beside its name. */
export const ProviderTile = ({ provider }: { provider: ConnectorProvider }) => (
  <span
    aria-hidden
    className={`grid size-9 flex-none place-items-center rounded-control font-semibold text-md text-surface ${CONNECTOR_PROVIDER_COLORS[provider]}`}
  >
    {connectorProviderLabels[provider][0]}
  </span>
);
