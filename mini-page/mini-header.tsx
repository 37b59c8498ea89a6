import type { DesktopMiniSnapshot } from "@rurove/desktop-contract/mini-window";
import {
  CloseIcon,
  PauseIcon,
  PersonIcon,
  PlayIcon,
  RestoreWindowIcon,
  SeeThroughIcon,
  StopIcon,
  WarningIcon,
} from "@rurove/web/icons/index.ts";
import { useTranslations } from "@rurove/web/messages/index.ts";
import { isPausable, isResumable } from "@rurove/web/recording-parts/controls/is-resumable.ts";
import { IconButton, RecordingTime, StatusDot } from "@rurove/web/ui/index.ts";
import { clsx } from "clsx";
import { type ComponentProps, type RefObject, useRef, useState } from "react";
import { SeeThroughPanel } from "./see-through-panel";
import type { useMiniSettings } from "./use-mini-settings";
import type { Recording } from "./use-recording";

interface MiniHeaderProps {
  snapshot: DesktopMiniSnapshot;
  recording: Recording;
  settings: ReturnType<typeof useMiniSettings>;
  stopButton: RefObject<HTMLButtonElement | null>;
  onStop: () => void;
}

/** The state, and everything that can be done with the recording. The window is moved by it. */
export function MiniHeader({ snapshot, recording, settings, stopButton, onStop }: MiniHeaderProps) {
  const t = useTranslations("common.live");
  const [isPanelOpen, setPanelOpen] = useState(false);
  const seeThroughButton = useRef<HTMLButtonElement>(null);
  const { state, elapsedSeconds, warning } = snapshot;
  const isBusy = recording.busyCommand !== null;
  const stateText = t(warning?.kind === "outage" ? "lifecycle.outage.state" : `lifecycle.state.${state}`);
  // Where a press would open the microphone again, the button says so.
  const isHeld = isResumable(state);
  return (
    <header className="flex h-10 flex-none items-center gap-2 bg-surface/50 pr-1.5 pl-3.5 [-webkit-app-region:drag]">
      <span className="-mr-1.5 grid size-3.5 flex-none place-items-center">
        <StateMark state={state} seconds={elapsedSeconds} />
      </span>
      <span
        role="timer"
        aria-label={stateText}
        className={`font-medium text-[0.8125rem] ${state === "paused" || state === "stopped" ? "text-ink-600" : ""}`}
      >
        <RecordingTime ms={elapsedSeconds * 1000} />
      </span>
      <span className="min-w-0 flex-1 truncate text-ink-700 text-xs">{stateText}</span>
      <div className="flex gap-1 [-webkit-app-region:no-drag]">
        <MiniButton
          ref={seeThroughButton}
          label={t("desktopMini.seeThroughSettings")}
          aria-expanded={isPanelOpen}
          data-on={settings.seeThrough}
          onClick={() => setPanelOpen(!isPanelOpen)}
        >
          <SeeThroughIcon />
        </MiniButton>
        {isPanelOpen && seeThroughButton.current && (
          <SeeThroughPanel
            anchor={seeThroughButton.current}
            settings={settings}
            onClose={() => setPanelOpen(false)}
          />
        )}
        {/* It may end by itself while somebody reaches for what stands beside them. */}
        <div className={clsx("flex gap-1", state === "stopped" && "invisible")}>
          <MiniButton
            label={t("pipSpeakerLabels")}
            aria-pressed={settings.speakerLabels}
            onClick={() => settings.showSpeakerLabels(!settings.speakerLabels)}
          >
            <PersonIcon />
          </MiniButton>
          <MiniButton
            label={t(isHeld ? "resume" : "pause")}
            isLocked={isBusy || !(isPausable(state) || state === "paused")}
            onClick={() => recording.send(isHeld ? "resume" : "pause")}
          >
            {isHeld ? <PlayIcon /> : <PauseIcon />}
          </MiniButton>
          <MiniButton
            ref={stopButton}
            label={t("stop")}
            isLocked={isBusy || state === "connecting"}
            className="text-rec"
            onClick={onStop}
          >
            <StopIcon />
          </MiniButton>
        </div>
        <MiniButton
          label={t("desktopMini.restore")}
          isLocked={isBusy}
          onClick={() => recording.send("restore")}
        >
          <RestoreWindowIcon />
        </MiniButton>
        <MiniButton label={t("pipClose")} onClick={() => window.close()}>
          <CloseIcon />
        </MiniButton>
      </div>
    </header>
  );
}

function StateMark({ state, seconds }: { state: DesktopMiniSnapshot["state"]; seconds: number }) {
  if (state === "paused") return <PauseIcon className="text-warn-700" size={14} />;
  if (state === "interrupted") return <WarningIcon className="text-danger-600" size={14} />;
  return <StatusDot tone={state === "recording" ? "recording" : "neutral"} seconds={seconds} />;
}

interface MiniButtonProps extends ComponentProps<typeof IconButton> {
  /** Does nothing now, but keeps the focus: it is locked for a moment with each press. */
  isLocked?: boolean;
}

const MiniButton = ({ isLocked = false, onClick, className = "", ...rest }: MiniButtonProps) => (
  <IconButton
    size="sm"
    aria-disabled={isLocked || undefined}
    onClick={isLocked ? undefined : onClick}
    className={`size-7! aria-disabled:text-ink-400 aria-disabled:hover:bg-transparent data-[on=true]:bg-brand-soft data-[on=true]:text-brand-700 ${className}`}
    {...rest}
  />
);
