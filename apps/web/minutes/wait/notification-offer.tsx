import { useEffect, useRef, useState } from "react";
import { ensureNotificationPermission, notificationPermission } from "../../desktop/notifications";
import { useTranslations } from "../../messages";
import { Button } from "../../ui";

/** Whoever waits may do something else meanwhile. */
export function NotificationOffer() {
  const t = useTranslations("common.live.completion");
  const [permission, setPermission] = useState(notificationPermission);
  const answer = useRef<HTMLParagraphElement>(null);
  const [isAsked, setAsked] = useState(false);
  useEffect(() => {
    // The button has gone with the focus.
    if (isAsked && document.activeElement === document.body) answer.current?.focus({ preventScroll: true });
  }, [isAsked]);
  if (permission === "granted")
    return (
      <p ref={answer} role="status" tabIndex={-1} className="outline-none">
        {t("notifyOn")}
      </p>
    );
  if (permission !== "default") return null;
  const ask = async () => {
    setPermission(await ensureNotificationPermission());
    setAsked(true);
  };
  return (
    <Button type="button" className="max-sm:min-h-touch max-sm:w-full" onClick={() => void ask()}>
      {t("notifyAsk")}
    </Button>
  );
}
