import type { ReactNode } from "react";

interface RecordingBarProps {
  start: ReactNode;
  /** The transport; it stays in the middle whatever stands beside it */
  center: ReactNode;
  end: ReactNode;
}

/** Floats under a transcript: what is heard, the recording, how it is shown. */
export const RecordingBar = ({ start, center, end }: RecordingBarProps) => (
  <div className="grid grid-cols-[1fr_auto_1fr] items-center gap-3 rounded-[32px] border border-ink-200 bg-surface px-2.5 py-[7px] shadow-pop">
    <div className="flex items-center gap-0.5">{start}</div>
    {center}
    <div className="flex items-center justify-end gap-0.5">{end}</div>
  </div>
);
