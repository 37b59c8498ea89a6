import type { ReactNode } from "react";

interface RecordingBarProps {
  start: ReactNode;
  /** The transport; it stays in the middle whatever stands beside it */
  center: ReactNode;
  end: ReactNode;
}

/** Floats under a transcript: what is heard, the recording, how it is shown. In half a window it takes two rows. */
export const RecordingBar = ({ start, center, end }: RecordingBarProps) => (
  <div className="grid grid-cols-[1fr_auto_1fr] items-center gap-3 rounded-[32px] border border-ink-200 bg-surface px-2.5 py-[7px] shadow-pop max-md:grid-cols-[auto_1fr] max-md:gap-x-2 max-md:gap-y-1.5">
    <div className="flex items-center gap-0.5 max-md:col-span-full">{start}</div>
    {center}
    <div className="flex items-center justify-end gap-0.5">{end}</div>
  </div>
);
