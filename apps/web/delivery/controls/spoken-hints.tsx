import type { ExternalActionItem } from "@rurove/api-client/resources/external-actions";
import { useTranslations } from "../../messages";

/** What the minutes say about who and when. It fills no field: names and dates are as they were spoken. */
export function SpokenHints({ item }: { item: Pick<ExternalActionItem, "assignee_text" | "due_text"> }) {
  const t = useTranslations("connectors.execution");
  const { assignee_text: assignee, due_text: due } = item;
  const hints = [
    assignee && t("spokenAssignee", { value: assignee }),
    due && t("spokenDue", { value: due }),
  ].filter(Boolean);
  if (hints.length === 0) return null;
  return (
    <p className="wrap-anywhere text-ink-600 text-xs">
      {t("spokenLead")}
      {hints.join(t("spokenSeparator"))}
    </p>
  );
}
