import type { ExternalActionItem } from "@rurove/api-client/resources/external-actions";
import { connectorProviderLabels } from "../../connectors/connector-providers";
import { useTranslations } from "../../messages";
import { Badge } from "../../ui";

/** The issues that an item has in other services or projects, and those that it may have. */
export function CreatedElsewhereBadges({ item }: { item: Pick<ExternalActionItem, "elsewhere"> }) {
  const t = useTranslations("connectors.execution");
  const texts = (item.elsewhere ?? [])
    .filter(({ provider }) => provider)
    .map(({ provider: own, external_id: key, state = "sent" }) => {
      const provider = connectorProviderLabels[own] ?? own;
      if (state !== "sent") return t("stateElsewhere", { provider, state: t(`states.${state}`) });
      return key ? t("createdElsewhereKey", { provider, key }) : t("createdElsewhere", { provider });
    });
  return [...new Set(texts)].map((text) => <Badge key={text}>{text}</Badge>);
}
