import { useEffect, useState } from "react";
import { useTranslations } from "../../messages";
import { Notice } from "../../ui";

/** Windows answers at once unless it asks the member. */
const WAIT_MS = 1500;

/** While the microphone is being connected: points out the system's question, which may be behind the window. */
export function DesktopMicWaitingNotice() {
  const t = useTranslations("common.live");
  const [isLong, setLong] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setLong(true), WAIT_MS);
    return () => clearTimeout(timer);
  }, []);
  return (
    isLong && (
      <div data-desktop-mic-waiting="">
        <Notice tone="info">{t("desktopMic.waiting")}</Notice>
      </div>
    )
  );
}
