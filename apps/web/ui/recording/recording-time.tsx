import { clsx } from "clsx";
import { formatRecordingTime } from "../../lib/format-recording-time";

interface RecordingTimeProps {
  /** Null while it isn't known */
  ms: number | null;
  className?: string;
}

/** The clock of a recording. The hour has its place from the beginning: nothing moves when it comes. */
export const RecordingTime = ({ ms, className }: RecordingTimeProps) => (
  <span className={clsx("mono inline-block w-[7ch] flex-none text-right", className)}>
    {ms === null ? "--:--" : formatRecordingTime(ms)}
  </span>
);
