import { useAccountLabel } from "../../../connectors/use-account-label";
import { useTranslations } from "../../../messages";
import { CauseNotice } from "../../controls/cause-notice";
import { SystemDetail } from "../../controls/system-detail";
import { useIssueTracker } from "../issue-tracker-context";
import type { OperationError } from "../model/item-send-state";
import { fieldLabelOf } from "../model/tracker-fields";

interface RowErrorProps {
  error: OperationError;
  /** The fields that are asked for */
  missing: readonly string[];
}

/** Why nothing was created, and what helps. */
export function RowError({ error, missing }: RowErrorProps) {
  const t = useTranslations("connectors.execution");
  const separator = useTranslations("connectors.itemTypes")("separator");
  const accountLabel = useAccountLabel();
  const { account } = useIssueTracker();
  const kind = account.provider;

  // An open outcome has a notice of its own.
  if (error.kind === "uncertain") return null;

  const explain = () => {
    if (error.kind !== "invalid_data") return t("errorAccount", { account: accountLabel(account) });
    if (missing.includes("reconciliation") || missing.includes("existing_outbox_id"))
      return t("reconcileHelp", { kind });
    const labels = missing.map((key) => fieldLabelOf(kind, key));
    if (labels.length === 0 || labels.includes(null)) return null;
    const fields = labels.map((label) => label && t(label, { kind })).join(separator);
    return t("missingNamed", { fields });
  };
  const explanation = explain();
  return (
    <CauseNotice
      tone={error.kind === "invalid_data" ? "danger" : "warn"}
      title={t(`errors.${error.kind}`)}
      code={error.code}
    >
      {explanation && <p>{explanation}</p>}
      <p>{t(`errorHints.${error.kind}`, { kind })}</p>
      {!explanation && <SystemDetail text={error.message} />}
    </CauseNotice>
  );
}
