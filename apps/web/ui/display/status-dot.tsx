import { clsx } from "clsx";
import { pulse } from "./pulse";

const TONES = {
  neutral: "bg-ink-400",
  ok: "bg-ok-600",
  warn: "bg-warn-500",
  danger: "bg-danger-600",
  recording: "bg-rec",
};

/** Decoration beside a text that says the same. */
export function StatusDot({
  tone = "neutral",
  className,
}: {
  tone?: keyof typeof TONES;
  className?: string;
}) {
  return (
    <i
      ref={tone === "recording" ? pulse : undefined}
      aria-hidden="true"
      className={clsx("size-2 shrink-0 rounded-full", TONES[tone], className)}
    />
  );
}
