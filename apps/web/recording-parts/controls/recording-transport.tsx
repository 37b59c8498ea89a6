import { clsx } from "clsx";
import { PauseIcon, PlayIcon, SpinnerIcon, StopIcon, WarningIcon } from "../../icons";
import type { Translator } from "../../messages";
import type { LifecycleState } from "../../recording-engine/live-recording";
import { KeyboardTooltip, RecordingTime, RoundButton, StatusDot, TransportPill } from "../../ui";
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
  /** Null while it isn't known */
  elapsedMs: number | null;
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
          <span tabIndex={0} className="inline-flex items-center gap-[3px] rounded-tag py-1">
            <StateMark state={state} size={16} seconds={(elapsedMs ?? 0) / 1000} />
            <span className="sr-only">{stateLabel}</span>
            <RecordingTime ms={elapsedMs} className={clsx(state === "paused" && "opacity-66")} />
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

/** As large in every state: the clock beside it stays. */
export const StateMark = ({ size, ...mark }: StateMarkProps) => (
  <span className="grid flex-none place-items-center" style={{ width: size, height: size }}>
    <Mark size={size} {...mark} />
  </span>
);

function Mark({ state, size, seconds }: StateMarkProps) {
  if (state === "recording") return <StatusDot tone="recording" seconds={seconds} />;
  if (state === "paused") return <PauseIcon size={size} />;
  if (state === "interrupted") return <WarningIcon size={size} />;
  return <SpinnerIcon size={size} className="animate-spin" />;
}
