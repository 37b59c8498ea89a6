import { WarningIcon } from "../../icons";
import type { AppLocale } from "../../lib/locales";
import { useTranslations } from "../../messages";
import { navigateTo } from "../../navigation/hash-router";
import { Button, Notice } from "../../ui";
import { useSignOut } from "../account/use-sign-out";
import { StatusCard } from "../status-card";

interface Props {
  locale: AppLocale;
  reason: "suspended" | "removed";
  hasOrganization: boolean;
}

export function BlockedMember({ locale, reason, hasOrganization }: Props) {
  const t = useTranslations("orgAdmin.gate");
  const account = useTranslations("settings.account");
  const { isRunning, hasFailed, signOut } = useSignOut(locale);
  const body =
    reason === "suspended" ? "suspendedBody" : hasOrganization ? "removedBody" : "removedBodyAlone";

  return (
    <StatusCard
      role="alert"
      icon={<WarningIcon size={32} strokeWidth={1.4} />}
      title={t(`${reason}Title`)}
      actions={
        <>
          {hasOrganization && (
            <Button
              type="button"
              variant="primary"
              size="lg"
              onClick={() => navigateTo(`/${locale}/select-organization`)}
            >
              {t("switch")}
            </Button>
          )}
          <Button type="button" size="lg" disabled={isRunning} onClick={signOut}>
            {t("logout")}
          </Button>
        </>
      }
    >
      <p>{t(body)}</p>
      {hasFailed && (
        <div className="mt-4">
          <Notice tone="danger" announce="alert">
            {account("logoutFailed")}
          </Notice>
        </div>
      )}
    </StatusCard>
  );
}
