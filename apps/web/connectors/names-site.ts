import type { ConnectorBinding } from "@rurove/api-client/resources/connectors";
import { CONNECTOR_HOSTS } from "@rurove/desktop-contract/settings";

/** Whether the account has a space or site of its own; all accounts of other services have the same address. */
export const namesSite = ({
  provider,
  account_address,
}: Pick<ConnectorBinding, "provider" | "account_address">): boolean =>
  !CONNECTOR_HOSTS[provider].includes(account_address);
