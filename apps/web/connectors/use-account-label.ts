import type { ConnectorBinding } from "@rurove/api-client/resources/connectors";
import { useTranslations } from "../messages";
import { namesSite } from "./names-site";

export type AccountLabel = (
  account: Pick<ConnectorBinding, "provider" | "label" | "account_address">,
) => string;

/** With its site, where it has one: several accounts of one service can have the same name. */
export function useAccountLabel(): AccountLabel {
  const t = useTranslations("common.punctuation");
  return (account) => {
    const { label: words, account_address: more } = account;
    if (!words) return more;
    return namesSite(account) ? t("bracketed", { words, more }) : words;
  };
}
