import type { Tracker } from "@rurove/desktop-contract/connectors";
import { useTranslations } from "../../messages";
import { Notice } from "../../ui";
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
    <Notice tone="warn" announce="alert">
      <p className="font-semibold">{t("uncertainTitle")}</p>
      <p>{t("uncertainBody", { kind })}</p>
      {code && <p className="num text-xs">{t("errorCode", { code })}</p>}
      {detail && <SystemDetail text={detail} />}
    </Notice>
  );
}
