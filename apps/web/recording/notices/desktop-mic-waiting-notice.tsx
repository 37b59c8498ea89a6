import { useEffect, useState } from "react";
import { useTranslations } from "../../messages";
import { Notice } from "../../ui";

/** Windows answers at once unless it asks the member. */
const WAIT_MS = 1500;

interface DesktopMicWaitingNoticeProps {
  /** The microphone is being connected, and the system may ask about this application */
  waiting: boolean;
}

/** Points out the system's question, which may have opened behind the window. */
export function DesktopMicWaitingNotice({ waiting }: DesktopMicWaitingNoticeProps) {
  const t = useTranslations("common.live");
  const [isLong, setLong] = useState(false);
  useEffect(() => {
    if (!waiting) return;
    const timer = setTimeout(() => setLong(true), WAIT_MS);
    return () => {
      clearTimeout(timer);
      setLong(false);
    };
  }, [waiting]);
  return (
    isLong && (
      <div data-desktop-mic-waiting="">
        <Notice tone="info">{t("desktopMic.waiting")}</Notice>
      </div>
    )
  );
}
