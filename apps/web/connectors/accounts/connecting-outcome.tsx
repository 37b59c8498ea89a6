import type { ErrorCode } from "@rurove/desktop-contract/result";
import { useTranslations } from "../../messages";
import { Notice } from "../../ui";

const REASONS: Partial<Record<ErrorCode, "consentCancelled" | "consentExpired">> = {
  operation_cancelled: "consentCancelled",
  operation_timeout: "consentExpired",
};

/** Stands above the accounts until the next try. */
export function ConnectingOutcome({ error }: { error: ErrorCode | null }) {
  const t = useTranslations("connectors.personal");
  if (!error)
    return (
      <Notice tone="ok" announce="status">
        {t("consentConnected")}
      </Notice>
    );
  return (
    <Notice tone="danger" announce="alert">
      <p className="font-semibold">{t("consentErrorTitle")}</p>
      <p>{t(REASONS[error] ?? "consentGeneric")}</p>
      <p className="text-xs">{t("consentCode", { code: `desktop_${error}` })}</p>
    </Notice>
  );
}
