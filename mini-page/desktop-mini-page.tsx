import type { DesktopMiniBridge } from "@rurove/desktop-contract/bridge";
import type { DesktopMiniCommandInput, DesktopMiniSnapshot } from "@rurove/desktop-contract/validate";
import { CloseIcon, PauseIcon, PlayIcon, RestoreWindowIcon } from "@rurove/web/icons/index.ts";
import { useTranslations } from "@rurove/web/messages/index.ts";
import { IconButton, StatusDot } from "@rurove/web/ui/index.ts";
import { useEffect, useState } from "react";

/** The recording that the main window publishes, and the way back to it. */
export function DesktopMiniPage({ bridge }: { bridge: DesktopMiniBridge | null }) {
  const t = useTranslations("common.live");
  const [snapshot, setSnapshot] = useState<DesktopMiniSnapshot | null>(null);
  const [hasFailed, setFailed] = useState(false);
  useEffect(() => bridge?.onSnapshot(setSnapshot), [bridge]);

  async function send(command: DesktopMiniCommandInput["command"]) {
    if (!bridge || !snapshot) return;
    const { sessionId, generation } = snapshot;
    setFailed(!(await bridge.sendCommand({ sessionId, generation, command })).ok);
  }

  const state = snapshot?.state;
  const isPaused = state === "paused";
  return (
    <div className="flex h-dvh flex-col bg-surface" data-desktop-mini={state}>
      <header className="flex items-center gap-2 p-2 pl-3 [-webkit-app-region:drag]">
        <StatusDot tone={state === "recording" ? "recording" : "neutral"} />
        <span className="min-w-0 flex-1 truncate font-semibold">
          {state && t(`lifecycle.state.${state}`)}
        </span>
        <div className="flex [-webkit-app-region:no-drag]">
          {(isPaused || state === "recording") && (
            <IconButton
              label={t(isPaused ? "resume" : "pause")}
              onClick={() => void send(isPaused ? "resume" : "pause")}
            >
              {isPaused ? <PlayIcon size={18} /> : <PauseIcon size={18} />}
            </IconButton>
          )}
          {snapshot && (
            <IconButton label={t("desktopMini.restore")} onClick={() => void send("restore")}>
              <RestoreWindowIcon size={18} />
            </IconButton>
          )}
          <IconButton label={t("pipClose")} onClick={() => window.close()}>
            <CloseIcon size={18} />
          </IconButton>
        </div>
      </header>
      <main className="flex-1 overflow-y-auto px-3 pb-3">
        {snapshot?.transcript.finals.map(({ key, text }) => (
          <p key={key}>{text}</p>
        ))}
        {!bridge && <p>{t("desktopMini.desktopOnly")}</p>}
        {bridge && !snapshot && <p aria-live="polite">{t("desktopMini.waiting")}</p>}
        {hasFailed && <p role="status">{t("desktopMini.commandFailed")}</p>}
      </main>
    </div>
  );
}
