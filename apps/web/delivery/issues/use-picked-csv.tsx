import { CSV_MAX_ROWS } from "@rurove/api-client/resources/external-actions";
import type { Tracker } from "@rurove/desktop-contract/connectors";
import { useTranslations } from "../../messages";
import { Button } from "../../ui";
import { CsvOutcomeLine } from "../csv/csv-outcome-line";
import { csvRowFields } from "../csv/csv-row-fields";
import { useCsvExport } from "../csv/use-csv-export";
import { operationOf } from "./model/pending-operations";
import type { useIssueSending } from "./use-issue-sending";

/** How the file's name tells the project, and what is said where the tracker's import knows no parent issue */
const FILES = {
  backlog: { project: "label", withoutParent: "csvNoParent" },
  jira: { project: "value", withoutParent: null },
} as const satisfies Record<Tracker, { project: "label" | "value"; withoutParent: string | null }>;

/** Writes what is picked into a file instead, with all that was chosen for it. */
export function usePickedCsv(sessionId: string, dialog: ReturnType<typeof useIssueSending>) {
  const t = useTranslations("connectors.execution");
  const tooMany = useTranslations("connectors.sendTo.csvModal");
  const { view, project, pending, options, isRunning } = dialog;
  const { isExporting, outcome, exportCsv, forgetOutcome } = useCsvExport(
    sessionId,
    view?.session_title ?? "",
  );
  if (!view) return { isExporting, forgetOutcome };

  const { provider, binding_id } = view.account;
  const isTooLong = pending.length > CSV_MAX_ROWS;
  const write = async () => {
    const rows = pending.map((operation) => ({
      item_id: operation.item.id,
      fields: csvRowFields(provider, operationOf(binding_id, operation), options.data ?? {}),
    }));
    const project_label = project[FILES[provider].project] || null;
    await exportCsv({ version: view.version, provider, binding_id, project_label, rows });
  };
  const hasParents = pending.some(({ draft }) => draft.config.parent_issue_key);
  const lost = outcome?.kind === "saved" && hasParents && FILES[provider].withoutParent;
  return {
    isExporting,
    forgetOutcome,
    button: (
      <Button
        type="button"
        size="lg"
        busy={isExporting}
        disabled={isRunning || pending.length === 0 || isTooLong}
        title={isTooLong ? tooMany("tooMany", { max: CSV_MAX_ROWS }) : undefined}
        onClick={() => void write()}
      >
        {t("exportCsv")}
      </Button>
    ),
    outcome: outcome && (
      <>
        <CsvOutcomeLine outcome={outcome} kind={provider} />
        {lost && <p className="phrase text-ink-600 text-xs">{t(lost)}</p>}
      </>
    ),
  };
}
