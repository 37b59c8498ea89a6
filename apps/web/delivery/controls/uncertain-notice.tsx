import type { Tracker } from "@rurove/desktop-contract/connectors";
import { useTranslations } from "../../messages";
import { CauseNotice } from "./cause-notice";
import { SystemDetail } from "./system-detail";

interface UncertainNoticeProps {
  kind: Tracker;
  code?: string | null;
  /** The other service's own words */
  detail?: string | null;
}

/** The issue may or may not exist. Only a look there can tell, so nothing offers to create it again. */
export function UncertainNotice({ kind, code, detail }: UncertainNoticeProps) {
  const t = useTranslations("connectors.execution");
  return (
    <CauseNotice tone="warn" title={t("uncertainTitle")} code={code}>
      <p>{t("uncertainBody", { kind })}</p>
      {detail && <SystemDetail text={detail} />}
    </CauseNotice>
  );
}
