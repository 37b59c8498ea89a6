import { useState } from "react";
import { ensureNotificationPermission, notificationPermission } from "../../desktop/notifications";
import { useTranslations } from "../../messages";
import { Button } from "../../ui";

export function NotificationSettings() {
  const t = useTranslations("settings.notifications");
  const [permission, setPermission] = useState(notificationPermission);
  const isGranted = permission === "granted";
  return (
    <>
      <p className="phrase text-ink-600">{t("descriptionDesktop")}</p>
      <p role="status" className="phrase mt-2.5">
        {t(isGranted ? "desktopGranted" : "desktopAsk")}
      </p>
      {!isGranted && (
        <Button
          type="button"
          variant="primary"
          className="mt-3 max-sm:min-h-touch"
          onClick={async () => setPermission(await ensureNotificationPermission())}
        >
          {t("enable")}
        </Button>
      )}
      <p className="phrase mt-3 text-ink-600 text-xs">{t("desktopScope")}</p>
    </>
  );
}
