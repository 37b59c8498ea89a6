import type { ExternalActionsOutcome } from "@rurove/api-client/resources/external-actions";
import type { Tracker } from "@rurove/desktop-contract/connectors";
import { useTranslations } from "../../messages";

interface RequestSummaryProps {
  summary: NonNullable<ExternalActionsOutcome["summary"]>;
  linkCount: number;
  kind: Tracker;
}

/** What the last request has come to. */
export function RequestSummary({ summary, linkCount, kind }: RequestSummaryProps) {
  const t = useTranslations("connectors.execution");
  const rows = [
    [t("resultCreated"), summary.created],
    [t("resultBlocked"), summary.blocked],
    [t("resultSkipped", { kind }), summary.skipped],
    [t("resultLinked", { kind }), linkCount],
  ] as const;
  const shown = rows.filter(([, count], index) => index === 0 || count > 0);
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset would group form fields
    <div role="group" aria-label={t("resultLead")}>
      <p className="font-semibold">{t("resultLead")}</p>
      <dl className="flex flex-wrap gap-x-4">
        {shown.map(([label, count]) => (
          <div key={label} className="flex gap-x-2">
            <dt>{label}</dt>
            <dd className="num font-semibold">{t("resultUnit", { count })}</dd>
          </div>
        ))}
      </dl>
      {shown.length > 1 && <p className="phrase text-ink-600 text-xs">{t("resultNote")}</p>}
    </div>
  );
}
