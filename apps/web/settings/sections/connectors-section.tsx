import { useTranslations } from "../../messages";
import { EmptyState } from "../../ui";

export function ConnectorsSection() {
  const t = useTranslations("settings");
  return <EmptyState line={t("comingSoon")} />;
}
