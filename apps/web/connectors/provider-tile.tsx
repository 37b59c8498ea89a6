import type { ConnectorProvider } from "@rurove/desktop-contract/connectors";
import { clsx } from "clsx";
import { CONNECTOR_PROVIDER_COLORS, connectorProviderLabels } from "./connector-providers";

interface ProviderTileProps {
  provider: ConnectorProvider;
  /** As large as an icon, for menus */
  small?: boolean;
  /** The member has no account there. */
  hollow?: boolean;
}

/** Stands for a service beside its name. */
export const ProviderTile = ({ provider, small = false, hollow = false }: ProviderTileProps) => (
  <span
    aria-hidden
    className={clsx(
      "grid flex-none place-items-center font-semibold",
      small ? "size-5 rounded-tag text-[0.6875rem] leading-none" : "size-9 rounded-control text-md",
      hollow ? "border border-ink-300 text-ink-600" : `text-surface ${CONNECTOR_PROVIDER_COLORS[provider]}`,
    )}
  >
    {connectorProviderLabels[provider][0]}
  </span>
);
