import { useRef, useState } from "react";
import { ensureNotificationPermission, notificationPermission } from "../../desktop/notifications";
import { useTranslations } from "../../messages";
import { Button } from "../../ui";

export function NotificationSettings() {
  const t = useTranslations("settings.notifications");
  const [permission, setPermission] = useState(notificationPermission);
  const isGranted = permission === "granted";
  const status = useRef<HTMLParagraphElement>(null);
  const enable = async () => {
    const next = await ensureNotificationPermission();
    // The button goes, and would take the focus with it.
    if (next === "granted") status.current?.focus();
    setPermission(next);
  };
  return (
    <>
      <p className="phrase text-ink-600">{t("descriptionDesktop")}</p>
      <p ref={status} role="status" tabIndex={-1} className="phrase mt-2.5 outline-none">
        {t(isGranted ? "desktopGranted" : "desktopAsk")}
      </p>
      {!isGranted && (
        <Button type="button" variant="primary" className="mt-3 max-sm:min-h-touch" onClick={enable}>
          {t("enable")}
        </Button>
      )}
      <p className="phrase mt-3 text-ink-600 text-xs">{t("desktopScope")}</p>
    </>
  );
}
