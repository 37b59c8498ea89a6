import type { ComponentProps, ReactNode } from "react";

const TONES = {
  neutral: "border-ink-200 bg-surface",
  recording: "border-danger-200 bg-surface",
  paused: "border-warn-200 bg-warn-50",
  interrupted: "border-danger-200 bg-danger-50",
};

interface TransportPillProps extends ComponentProps<"div"> {
  tone?: keyof typeof TONES;
  /** The mark of the state and the clock */
  clock: ReactNode;
}

/** Holds the clock and the round buttons of a recording. */
export const TransportPill = ({ tone = "neutral", clock, children, ...rest }: TransportPillProps) => (
  <div
    className={`inline-flex h-12 items-center gap-1 rounded-full border pr-1 pl-4 ${TONES[tone]}`}
    {...rest}
  >
    <span className="inline-flex items-center pr-2.5 font-medium text-md leading-none">{clock}</span>
    {children}
  </div>
);
