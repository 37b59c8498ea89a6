import type { ConnectorAccount } from "@rurove/api-client/resources/external-actions";
import { namesSite } from "../../connectors/names-site";
import { useAccountLabel } from "../../connectors/use-account-label";

/** Whose place it is: members have several accounts of one service, and the same channel or folder in each. */
export function AccountLine({
  account,
}: {
  account: Pick<ConnectorAccount, "provider" | "label" | "account_address">;
}) {
  const accountLabel = useAccountLabel();
  if (!account.label && !namesSite(account)) return null;
  return <p className="wrap-anywhere text-ink-600 text-xs">{accountLabel(account)}</p>;
}
