import { clsx } from "clsx";
import { KeyboardTooltip, RecordingTime, StatusDot } from "../../ui";

interface RecordingClockProps {
  elapsedMs: number;
  paused: boolean;
  /** The state in a word */
  label: string;
  tip?: string;
  /** Without a border, for small windows */
  compact?: boolean;
}

/** That it records, and for how long. */
export const RecordingClock = ({ elapsedMs, paused, label, tip, compact = false }: RecordingClockProps) => (
  <KeyboardTooltip label={tip ?? null}>
    <span
      className={clsx(
        "inline-flex items-center gap-2",
        !compact && "h-control-sm rounded-pill border border-ink-200 bg-surface px-3",
      )}
    >
      <StatusDot tone={paused ? "neutral" : "recording"} seconds={elapsedMs / 1000} />
      <RecordingTime ms={elapsedMs} className="font-medium" />
      <span className="text-ink-600 text-xs">{label}</span>
    </span>
  </KeyboardTooltip>
);
