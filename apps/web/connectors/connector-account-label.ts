import type { ConnectorBinding } from "@rurove/api-client/resources/connectors";
import { CONNECTOR_HOSTS } from "@rurove/desktop-contract/settings";

type Account = Pick<ConnectorBinding, "provider" | "label" | "account_address">;

/** Whether the account has a space or site of its own; all accounts of other services have the same address. */
export const namesSite = ({ provider, account_address }: Omit<Account, "label">): boolean =>
  !CONNECTOR_HOSTS[provider].includes(account_address);

/** Several accounts of one service can have the same name. */
export const connectorAccountLabel = (account: Account): string => {
  const { label, account_address } = account;
  if (!label) return account_address;
  return namesSite(account) ? `${label}（${account_address}）` : label;
};
