import { useState } from "react";
import { ensureNotificationPermission, notificationPermission } from "../../desktop/notifications";
import { useTranslations } from "../../messages";
import { Button } from "../../ui";

/** Whoever waits may do something else meanwhile. */
export function NotificationOffer() {
  const t = useTranslations("common.live.completion");
  const [permission, setPermission] = useState(notificationPermission);
  if (permission === "granted") return <p role="status">{t("notifyOn")}</p>;
  if (permission !== "default") return null;
  const ask = async () => setPermission(await ensureNotificationPermission());
  return (
    <Button type="button" className="max-sm:min-h-touch max-sm:w-full" onClick={() => void ask()}>
      {t("notifyAsk")}
    </Button>
  );
}
