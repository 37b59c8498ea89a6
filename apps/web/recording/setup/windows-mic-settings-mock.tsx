import { clsx } from "clsx";
import { useEffect, useState } from "react";
import { CloseIcon } from "../../icons";
import { useMediaQuery } from "../../lib/viewport";
import type { Translator } from "../../messages";

/** Everything off, the first switch, the second one, everything on */
const FRAMES = 4;
const FRAME_MS = 1400;

interface WindowsMicSettingsMockProps {
  t: Translator<"common.live">;
  /** Which switch keeps the microphone from the application */
  path: "app" | "desktop-apps";
}

/** What the system's settings look like, and what to press there. */
export function WindowsMicSettingsMock({ t, path }: WindowsMicSettingsMockProps) {
  const standsStill = useMediaQuery("(prefers-reduced-motion: reduce)");
  const [frame, setFrame] = useState(0);
  useEffect(() => {
    if (standsStill) return;
    const timer = setInterval(() => setFrame((now) => (now + 1) % FRAMES), FRAME_MS);
    return () => clearInterval(timer);
  }, [standsStill]);

  const phase = standsStill ? FRAMES - 1 : frame;
  const row = (label: string, turnedOnIn: number, isApp = false) => (
    <Row
      t={t}
      label={label}
      on={phase >= turnedOnIn}
      step={turnedOnIn + 1}
      active={phase === turnedOnIn}
      isApp={isApp}
    />
  );
  return (
    <div
      role="img"
      aria-label={t("desktopMic.settings.alt")}
      data-windows-mic-settings={path}
      data-phase={phase}
      className="overflow-hidden rounded-control border border-ink-200 bg-surface pb-1 text-ink-900 text-xs"
    >
      <div className="flex h-7 items-center gap-3.5 px-3 text-ink-500">
        <span className="mr-auto text-ink-600">{t("desktopMic.settings.title")}</span>
        <i className="w-2.5 border-current border-t" />
        <i className="size-2.5 border border-current" />
        <CloseIcon size={13} />
      </div>
      <p className="px-3 pt-1 pb-2 font-semibold">{t("desktopMic.settings.path")}</p>
      {row(t("desktopMic.settings.micAccess"), 1)}
      {path === "app" ? (
        <>
          <Row t={t} label={t("desktopMic.settings.appsAccess")} on />
          {row("RUROVE", 2, true)}
        </>
      ) : (
        row(t("desktopMic.settings.desktopAccess"), 2)
      )}
    </div>
  );
}

interface RowProps {
  t: Translator<"common.live">;
  label: string;
  on: boolean;
  /** Of the instructions beside the picture */
  step?: number;
  /** To be pressed now */
  active?: boolean;
  /** The application's own entry, below the switch for all */
  isApp?: boolean;
}

const Row = ({ t, label, on, step, active = false, isApp = false }: RowProps) => (
  <div
    className={clsx(
      "mx-2 mb-1.5 flex min-h-10 items-center gap-2 rounded-tag bg-ink-100 px-2 py-1.5",
      isApp && "ml-6",
      active && "ring-2 ring-brand-600",
    )}
  >
    {step && <StepNumber step={step} className={active ? "bg-ink-900" : "bg-ink-500"} />}
    {isApp && (
      <span className="grid size-[18px] place-items-center rounded-[4px] bg-action font-semibold text-white">
        {label.charAt(0)}
      </span>
    )}
    <span className="phrase flex-1">{label}</span>
    <span data-toggle={on ? "on" : "off"} className="flex items-center gap-[7px] text-ink-600">
      {t(on ? "desktopMic.settings.on" : "desktopMic.settings.off")}
      <span
        className={clsx(
          "flex h-3.5 w-7 items-center rounded-pill border px-0.5 *:size-2 *:rounded-full",
          on ? "justify-end border-action bg-action *:bg-white" : "border-ink-500 *:bg-ink-500",
        )}
      >
        <i />
      </span>
    </span>
  </div>
);

export const StepNumber = ({ step, className }: { step: number; className: string }) => (
  <span
    aria-hidden="true"
    className={clsx(
      "grid size-[18px] flex-none place-items-center rounded-full font-semibold text-2xs text-surface leading-none",
      className,
    )}
  >
    {step}
  </span>
);
