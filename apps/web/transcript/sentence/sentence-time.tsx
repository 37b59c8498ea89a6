import { clsx } from "clsx";
import { formatRecordingTime } from "../../lib/format-recording-time";

interface SentenceTimeProps {
  /** Null in imported files without times */
  ms: number | null;
  className?: string;
}

/** When a sentence was said, before its words in a list. They stand in one line, below and above an hour. */
export const SentenceTime = ({ ms, className }: SentenceTimeProps) => (
  <time className={clsx("mono min-w-[7ch] text-2xs text-ink-500", className)}>
    {ms === null ? "—" : formatRecordingTime(ms)}
  </time>
);
