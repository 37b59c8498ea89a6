import { clsx } from "clsx";
import { pulse } from "./pulse";

const TONES = {
  neutral: "bg-ink-400",
  brand: "bg-brand-600",
  ok: "bg-ok-600",
  warn: "bg-warn-500",
  danger: "bg-danger-600",
  recording: "bg-rec",
};

interface StatusDotProps {
  tone?: keyof typeof TONES;
  /** Of the clock beside it: a dot that beats with it costs no picture of its own, and all day long that counts. */
  seconds?: number;
  className?: string;
}

/** Decoration beside a text that says the same. */
export function StatusDot({ tone = "neutral", seconds, className }: StatusDotProps) {
  const isRecording = tone === "recording";
  return (
    <i
      ref={isRecording && seconds === undefined ? pulse : undefined}
      aria-hidden="true"
      className={clsx(
        "size-2 shrink-0 rounded-full forced-colors:bg-[CanvasText]",
        TONES[tone],
        isRecording && Math.floor(seconds ?? 0) % 2 === 1 && "opacity-40 motion-reduce:opacity-100",
        className,
      )}
    />
  );
}
