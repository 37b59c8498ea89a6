import { useTranslations } from "../../messages";
import { EmptyState } from "../../ui";
import { useEditorAtStake } from "../at-stake";

export function TemplatesSection() {
  const t = useTranslations("settings");
  // For the manager from the room `templates`: it tells what it would lose.
  useEditorAtStake();
  return <EmptyState line={t("comingSoon")} />;
}
