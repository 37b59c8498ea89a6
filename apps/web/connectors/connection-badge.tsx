import type { ConnectorBinding } from "@rurove/api-client/resources/connectors";
import { useTranslations } from "../messages";
import { Badge } from "../ui";

const STATES = {
  connected: ["approved", "connected"],
  expired: ["warn", "expired"],
  not_connected: ["neutral", "notConnected"],
  unsupported: ["neutral", "unsupported"],
} as const;

export function ConnectionBadge({ connection }: Pick<ConnectorBinding, "connection">) {
  const t = useTranslations("connectors");
  const [tone, text] = STATES[connection];
  return <Badge tone={tone}>{t(text)}</Badge>;
}
