import type { ConnectorHistoryEntry, ConnectorHistoryReceipt } from "@rurove/api-client/resources/connectors";
import { connectorProviderLabels } from "../../connectors/connector-providers";
import { OutsideLink } from "../../connectors/outside-link";
import { safeHttpsUrl } from "../../lib/safe-https-url";
import { useTranslations } from "../../messages";

interface DeliveredLinkProps {
  entry: ConnectorHistoryEntry;
  receipt: ConnectorHistoryReceipt;
}

/** To what a delivery has become. Issues have keys that people know them by; all else has an id that says nothing. */
export function DeliveredLink({ entry, receipt }: DeliveredLinkProps) {
  const t = useTranslations("connectors");
  const { external_id, external_url } = receipt;
  if (!entry.minutes_delivery) return <OutsideLink name={external_id} url={external_url} />;
  const provider = connectorProviderLabels[entry.provider] ?? t("otherTool");
  return safeHttpsUrl(external_url) && <OutsideLink name={t("openIn", { provider })} url={external_url} />;
}
