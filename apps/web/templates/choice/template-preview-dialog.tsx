import { useTranslations } from "../../messages";
import { TemplateView } from "../workbench/template-view";
import type { TemplateChoice } from "./template-choices";

interface TemplatePreviewDialogProps {
  template: Pick<TemplateChoice, "name" | "content">;
  onClose: () => void;
}

/** What minutes of a template look like, for whoever chooses one. */
export function TemplatePreviewDialog({ template: { name, content }, onClose }: TemplatePreviewDialogProps) {
  const t = useTranslations("common.review.postStop");
  return <TemplateView title={t("previewTitle", { name })} content={content} onClose={onClose} />;
}
