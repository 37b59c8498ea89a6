import { useTranslations } from "../../messages";
import { EmptyState } from "../../ui";

export function GeneralSection() {
  const t = useTranslations("settings");
  return <EmptyState line={t("comingSoon")} />;
}
