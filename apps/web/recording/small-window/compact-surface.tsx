import { useRef, useState } from "react";
import { CloseIcon, PauseIcon, PersonIcon, PlayIcon, StopIcon } from "../../icons";
import { useSelected } from "../../lib/store";
import { useStoredState } from "../../lib/use-stored-state";
import { isResumable } from "../../recording-parts/controls/is-resumable";
import { transportTexts } from "../../recording-parts/controls/recording-transport";
import { LiveWords } from "../../recording-parts/live-view/live-words";
import { smallWindowSpeakers } from "../../transcript/display";
import { Button, IconButton } from "../../ui";
import { useStopText } from "../after-stop/use-stop-text";
import type { LivePage } from "../live-page";
import { shownLifecycle } from "../recorder/live-state";
import { canPauseOrResume } from "../recorder/what-can-be-done";
import { NoticeBanners } from "../running/notice-banners";
import { PipStopConfirm } from "./pip-stop-confirm";
import { RecordingClock } from "./recording-clock";

interface CompactSurfaceProps {
  page: LivePage;
  onClose: () => void;
}

/** The recording in a corner of the screen. */
export function CompactSurface({ page, onClose }: CompactSurfaceProps) {
  const { recorder, languages } = page;
  const { t } = languages;
  const { state } = recorder;
  const lifecycle = useSelected(state, shownLifecycle);
  const canToggle = useSelected(state, canPauseOrResume);
  const seconds = useSelected(state, ({ elapsedMs }) => Math.floor(elapsedMs / 1000));
  const hasStopped = useSelected(state, ({ phase }) => phase !== "recording");
  const stopText = useStopText()(useSelected(state, ({ stopReason }) => stopReason));
  const [showsSpeakers, showSpeakers] = useStoredState(smallWindowSpeakers);
  const [asksToStop, setAsksToStop] = useState(false);
  const stopButton = useRef<HTMLButtonElement>(null);
  const { stateLabel, pauseLabel, stopLabel } = transportTexts(t, lifecycle);

  if (hasStopped) {
    return (
      <div role="status" className="flex h-full flex-col items-center justify-center gap-2 p-4 text-center">
        <b className="phrase font-semibold">{stopText ?? t("lifecycle.state.stopped")}</b>
        <p className="phrase">{t("pipStoppedNext")}</p>
        <Button type="button" size="sm" onClick={onClose}>
          {t("pipClose")}
        </Button>
      </div>
    );
  }
  return (
    <div className="flex h-full flex-col">
      <header className="flex h-12 flex-none items-center gap-1 px-3">
        <RecordingClock
          compact
          elapsedMs={seconds * 1000}
          paused={lifecycle !== "recording"}
          label={stateLabel}
        />
        <span className="flex-1" />
        <IconButton
          label={t("pipSpeakerLabels")}
          aria-pressed={showsSpeakers}
          onClick={() => showSpeakers(!showsSpeakers)}
        >
          <PersonIcon />
        </IconButton>
        <IconButton label={pauseLabel} disabled={!canToggle} onClick={() => void recorder.togglePause()}>
          {isResumable(lifecycle) ? <PlayIcon /> : <PauseIcon />}
        </IconButton>
        <IconButton ref={stopButton} label={stopLabel} onClick={() => setAsksToStop(true)}>
          <StopIcon className="text-danger-600" />
        </IconButton>
        <IconButton label={t("pipClose")} onClick={onClose}>
          <CloseIcon />
        </IconButton>
      </header>
      <NoticeBanners
        recorder={recorder}
        onStop={() => setAsksToStop(true)}
        className="flex-none text-xs *:rounded-none"
      />
      <div className="flex min-h-0 flex-1 flex-col">
        {asksToStop ? (
          <PipStopConfirm
            onKeep={() => {
              setAsksToStop(false);
              requestAnimationFrame(() => stopButton.current?.focus());
            }}
            onStop={() => {
              setAsksToStop(false);
              void recorder.stop();
            }}
          />
        ) : (
          <LiveWords {...page} compact narrow speakerLabels={showsSpeakers} />
        )}
      </div>
    </div>
  );
}
