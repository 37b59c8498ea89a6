import type { ConnectorBinding } from "@rurove/api-client/resources/connectors";

/** Several accounts of one service can have the same name. */
export const connectorAccountLabel = ({
  label,
  account_address,
}: Pick<ConnectorBinding, "label" | "account_address">): string =>
  label ? `${label}（${account_address}）` : account_address;
