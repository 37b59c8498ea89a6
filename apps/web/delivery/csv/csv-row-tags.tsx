import type { ExternalActionItem } from "@rurove/api-client/resources/external-actions";
import { useTranslations } from "../../messages";
import { Badge } from "../../ui";
import { CreatedElsewhereBadges } from "../controls/created-elsewhere-badges";

/** Why an item can't go into the file, or where it has been already. */
export function CsvRowTags({ item, isExported }: { item: ExternalActionItem; isExported: boolean }) {
  const t = useTranslations();
  return (
    <div className="flex flex-wrap items-center gap-x-1.5 gap-y-1 empty:hidden">
      {item.no_source && (
        <>
          <Badge tone="warn">{t("common.items.noSource")}</Badge>
          <span className="text-warn-700 text-xs">{t("connectors.execution.noSource")}</span>
        </>
      )}
      {isExported && <Badge tone="approved">{t("connectors.sendTo.csvModal.exportedBadge")}</Badge>}
      <CreatedElsewhereBadges item={item} />
    </div>
  );
}
