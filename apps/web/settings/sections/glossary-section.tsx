import { useTranslations } from "../../messages";
import { EmptyState } from "../../ui";
import { useEditorAtStake } from "../at-stake";

export function GlossarySection() {
  const t = useTranslations("settings");
  // For the editor from the room `glossary`: it tells what it would lose.
  useEditorAtStake();
  return <EmptyState line={t("comingSoon")} />;
}
