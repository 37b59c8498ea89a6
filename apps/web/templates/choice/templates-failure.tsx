import { useTranslations } from "../../messages";
import { ErrorNoticeWithRetry } from "../../ui";
import type { TemplateSelection } from "./use-template-selection";

/** In place of the templates, or over older ones, when they could not be read. */
export function TemplatesFailure({ templates }: { templates: TemplateSelection }) {
  const t = useTranslations("common.review.postStop");
  if (!templates.hasFailed) return null;
  return (
    <ErrorNoticeWithRetry message={t("loadFailed")} retryLabel={t("retry")} onRetry={templates.reload} />
  );
}
