import type { MinutesStatus } from "@rurove/api-client/resources/sessions";
import { useTranslations } from "../../messages";
import { Badge } from "../../ui";

export function StatusBadge({ status }: { status: MinutesStatus }) {
  const t = useTranslations("common.review");
  return status === "approved" ? (
    <Badge tone="approved">{t("statusApproved")}</Badge>
  ) : (
    <Badge tone="draft">{t("statusDraft")}</Badge>
  );
}
