import type { Tracker } from "@rurove/desktop-contract/connectors";
import { useLocale } from "use-intl";
import { connectorProviderLabels } from "../../connectors/connector-providers";
import { EXTERNAL_LINK_ATTRS, helpArticlePath } from "../../lib/paths";
import { useTranslations } from "../../messages";
import { Outcome } from "../controls/outcome";
import type { CsvOutcome } from "./use-csv-export";

/** What has become of the file, and how the tracker takes it. */
export function CsvOutcomeLine({ outcome, kind }: { outcome: CsvOutcome; kind: Tracker }) {
  const t = useTranslations("connectors.sendTo.csvModal");
  const execution = useTranslations("connectors.execution");
  const locale = useLocale();
  if (outcome.kind === "failed")
    return (
      <Outcome tone="failed">
        <p>{t("failed")}</p>
        <p className="num text-xs">{execution("errorCode", { code: outcome.code })}</p>
      </Outcome>
    );
  const { count } = outcome;
  return (
    <Outcome tone="done">
      <p>{t("done", { count, kind, provider: connectorProviderLabels[kind] })}</p>
      <a
        href={helpArticlePath(locale, "send-to-backlog-jira", "import-csv")}
        {...EXTERNAL_LINK_ATTRS}
        className="text-link"
      >
        {t("howTo")}
      </a>
    </Outcome>
  );
}
