import { clsx } from "clsx";
import { type ReactNode, useEffect, useEffectEvent } from "react";
import { openExternal } from "../../desktop/open-in-browser";
import { useTranslations } from "../../messages";
import { Button, Notice } from "../../ui";
import { StepNumber, WindowsMicSettingsMock } from "./windows-mic-settings-mock";

interface DesktopMicBlockedNoticeProps {
  /** The switch of the system that governs the microphone */
  micSwitch: "app" | "desktop-apps";
  /** A warning while the recording goes on without the microphone */
  tone: "danger" | "warn";
  lead: ReactNode;
  actions?: ReactNode;
  /** A connection is being tried already */
  busy: boolean;
  onRetry: () => void;
}

/** Leads to the switch in the system's settings, and tries again as soon as the member is back. */
export function DesktopMicBlockedNotice({
  micSwitch,
  tone,
  lead,
  actions,
  busy,
  onRetry,
}: DesktopMicBlockedNoticeProps) {
  const t = useTranslations("common.live");
  const tryAgain = useEffectEvent(() => {
    if (!busy) onRetry();
  });
  useEffect(() => {
    const onFocus = () => tryAgain();
    window.addEventListener("focus", onFocus);
    return () => window.removeEventListener("focus", onFocus);
  }, []);

  const turnOn = (name: string) => t("desktopMic.steps.turnOn", { name });
  const steps = [
    t("desktopMic.steps.open", { button: t("desktopMic.openSettings") }),
    turnOn(t("desktopMic.settings.micAccess")),
    micSwitch === "app" ? t("desktopMic.steps.app") : turnOn(t("desktopMic.settings.desktopAccess")),
    t("desktopMic.steps.back"),
  ];
  return (
    <div
      data-desktop-mic-blocked={micSwitch}
      className={clsx(
        "overflow-hidden rounded-float border",
        tone === "danger" ? "border-danger-200" : "border-warn-200",
      )}
    >
      <div className="*:rounded-none">
        <Notice tone={tone}>{lead}</Notice>
      </div>
      <div className="flex flex-col gap-3 px-3.5 pt-3 pb-3.5">
        <ol className="flex flex-col gap-1.5">
          {steps.map((step, index) => (
            <li key={step} className="flex items-start gap-2">
              <StepNumber step={index + 1} className="mt-0.5 bg-ink-700" />
              <span className="phrase">{step}</span>
            </li>
          ))}
        </ol>
        <WindowsMicSettingsMock t={t} path={micSwitch} />
        <div className="flex flex-wrap items-center gap-1.5 text-ink-700 *:px-2">
          <Button
            type="button"
            variant="draft"
            size="sm"
            data-desktop-mic-settings=""
            onClick={() => openExternal({ purpose: "microphone-settings" })}
          >
            {t("desktopMic.openSettings")}
          </Button>
          {actions}
        </div>
      </div>
    </div>
  );
}
