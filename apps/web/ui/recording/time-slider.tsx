import type { CSSProperties } from "react";

interface TimeSliderProps {
  /** The accessible name */
  label: string;
  valueMs: number;
  totalMs: number;
  /** How the position is read, like "12:05" */
  valueText: string;
  /** Stretches that playing leaves out */
  skipped?: readonly (readonly [startMs: number, endMs: number])[];
  onChange: (ms: number) => void;
}

const STEP_MS = 1000;

/** Where one is in a recording. */
export const TimeSlider = ({
  label,
  valueMs,
  totalMs,
  valueText,
  skipped = [],
  onChange,
}: TimeSliderProps) => (
  <div className="ui-time-slider" style={{ "--at": totalMs > 0 ? valueMs / totalMs : 0 } as CSSProperties}>
    <SkipBand ranges={skipped} totalMs={totalMs} />
    <input
      type="range"
      aria-label={label}
      aria-valuetext={valueText}
      min={0}
      max={totalMs}
      step={STEP_MS}
      value={valueMs}
      onChange={(event) => onChange(event.target.valueAsNumber)}
    />
  </div>
);

interface SkipBandProps {
  ranges: readonly (readonly [startMs: number, endMs: number])[];
  totalMs: number;
}

/** Hatches the stretches of a slider that are left out. */
export const SkipBand = ({ ranges, totalMs }: SkipBandProps) =>
  totalMs > 0 &&
  ranges.map(([start, end]) => (
    <i
      key={start}
      aria-hidden="true"
      className="ui-skip-band"
      style={{ left: `${(start / totalMs) * 100}%`, width: `${((end - start) / totalMs) * 100}%` }}
    />
  ));
