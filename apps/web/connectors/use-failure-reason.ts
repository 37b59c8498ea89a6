import type { ConnectorProvider } from "@rurove/desktop-contract/connectors";
import { useTranslations } from "../messages";
import { PROVIDER_TEXTS } from "./provider-texts";

/** Why something didn't arrive, in the words for that place; null for what the service hasn't named by a known word. */
export function useFailureReason() {
  const t = useTranslations("connectors");
  return (kind: ConnectorProvider, reason: string | undefined): string | null => {
    const key = `${PROVIDER_TEXTS[kind]}.reasons.${reason}`;
    return reason && /^\w+$/.test(reason) && t.has(key) ? t(key, { kind }) : null;
  };
}
