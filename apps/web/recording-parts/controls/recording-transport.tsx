import { clsx } from "clsx";
import { PauseIcon, PlayIcon, SpinnerIcon, StopIcon, WarningIcon } from "../../icons";
import { formatRecordingTime } from "../../lib/format-recording-time";
import type { Translator } from "../../messages";
import type { LifecycleState } from "../../recording-engine/live-recording";
import { KeyboardTooltip, RoundButton, StatusDot, TransportPill } from "../../ui";
import { isPausable, isResumable } from "./is-resumable";

/** The words of a transport that can pause. The button says what a press would do. */
export const transportTexts = (t: Translator<"common.live">, state: LifecycleState) => ({
  stateLabel: t(`lifecycle.state.${state}`),
  detail: state === "paused" ? t("pausedTip") : state === "recording" ? t("autoStopTip") : undefined,
  pauseLabel: t(isResumable(state) ? "resume" : "pause"),
  stopLabel: t("stop"),
});

/** The states that last. */
const TONES: Partial<Record<LifecycleState, "recording" | "paused" | "interrupted">> = {
  recording: "recording",
  paused: "paused",
  interrupted: "interrupted",
};

interface RecordingTransportProps {
  state: LifecycleState;
  elapsedMs: number;
  /** Takes the clock's place while no time is known */
  clockText?: string;
  stateLabel: string;
  /** Explains the state to those who point at the clock */
  detail?: string;
  /** A press is being carried out */
  busy?: boolean;
  /** Without it and onTogglePause the recording can only be stopped */
  pauseLabel?: string;
  onTogglePause?: () => void;
  stopLabel: string;
  onStop: () => void;
}

/** The state of the recording, its clock, pause and stop. */
export function RecordingTransport({
  state,
  elapsedMs,
  clockText = formatRecordingTime(elapsedMs),
  stateLabel,
  detail,
  busy = false,
  pauseLabel,
  onTogglePause,
  stopLabel,
  onStop,
}: RecordingTransportProps) {
  const tone = TONES[state];
  const isBusy = busy || !(isPausable(state) || isResumable(state));
  return (
    <TransportPill
      tone={tone}
      data-live-transport={state}
      clock={
        <KeyboardTooltip
          label={
            <>
              <b className="font-semibold">{stateLabel}</b>
              {detail && <p className="phrase">{detail}</p>}
            </>
          }
        >
          {/* biome-ignore lint/a11y/noNoninteractiveTabindex: by keyboard, too, the state explains itself */}
          <span tabIndex={0} className="inline-flex items-center gap-[9px] rounded-tag py-1">
            <StateMark state={state} size={16} seconds={elapsedMs / 1000} />
            <span className="sr-only">{stateLabel}</span>
            <span className={clsx(state === "paused" && "opacity-66")}>{clockText}</span>
          </span>
        </KeyboardTooltip>
      }
    >
      {pauseLabel && onTogglePause && (
        <KeyboardTooltip label={pauseLabel}>
          <RoundButton
            label={pauseLabel}
            // A disabled button would lose the focus at every press.
            aria-disabled={isBusy || undefined}
            onClick={isBusy ? undefined : onTogglePause}
            data-help-anchor="recording/active:2"
            className="aria-disabled:bg-ink-100 aria-disabled:text-ink-400"
          >
            {isResumable(state) ? <PlayIcon size={18} /> : <PauseIcon size={18} />}
          </RoundButton>
        </KeyboardTooltip>
      )}
      <KeyboardTooltip label={stopLabel}>
        <RoundButton label={stopLabel} stop onClick={onStop} data-help-anchor="recording/active:3">
          <StopIcon size={18} />
        </RoundButton>
      </KeyboardTooltip>
    </TransportPill>
  );
}

interface StateMarkProps {
  state: LifecycleState;
  size: number;
  /** What the clock beside it shows */
  seconds: number;
}

export function StateMark({ state, size, seconds }: StateMarkProps) {
  if (state === "recording") return <StatusDot tone="recording" seconds={seconds} />;
  if (state === "paused") return <PauseIcon size={size} />;
  if (state === "interrupted") return <WarningIcon size={size} />;
  return <SpinnerIcon size={size} className="animate-spin" />;
}
