import { clsx } from "clsx";
import type { ComponentProps } from "react";

export type MeterTone = "ok" | "warn" | "danger";

const FILL = { ok: "bg-brand-600", warn: "bg-warn-500", danger: "bg-danger-600" };

interface MeterBarProps extends ComponentProps<"div"> {
  /** 0 to 100; more fills the bar as well */
  percent: number;
  tone?: MeterTone;
}

/** The looks of both, for a line that already says its value in words. */
export const MeterBar = ({ percent, tone = "ok", className, ...rest }: MeterBarProps) => (
  <div
    className={clsx(
      "h-1.5 overflow-hidden rounded-[3px] forced-colors:border",
      tone === "danger" ? "bg-danger-200" : "bg-ink-200",
      className,
    )}
    {...rest}
  >
    <div
      className={clsx(
        "h-full rounded-[3px] transition-[width] duration-300 forced-colors:bg-[CanvasText]",
        FILL[tone],
      )}
      style={{ width: `${Math.min(100, Math.max(0, percent))}%` }}
    />
  </div>
);

interface NamedBarProps extends MeterBarProps {
  /** The accessible name */
  label: string;
  /** Read instead of the percentage */
  valueText?: string;
}

const named = ({ label, percent, valueText }: NamedBarProps) => ({
  "aria-label": label,
  "aria-valuemin": 0,
  "aria-valuemax": 100,
  "aria-valuenow": Math.round(Math.min(100, Math.max(0, percent))),
  "aria-valuetext": valueText,
});

/** How much of something there is or is used. */
export const Meter = ({ label, valueText, ...bar }: NamedBarProps) => (
  <MeterBar role="meter" {...named({ label, valueText, ...bar })} {...bar} />
);

/** How far something that runs has come. */
export const ProgressBar = ({ label, valueText, ...bar }: Omit<NamedBarProps, "tone">) => (
  <MeterBar role="progressbar" {...named({ label, valueText, ...bar })} {...bar} />
);
