import type { ReactNode } from "react";

interface RecordingBarProps {
  start: ReactNode;
  /** The transport */
  center: ReactNode;
  end: ReactNode;
}

/**
 * Floats under a transcript: what is heard, the recording, how it is shown. Each has its place whatever the others hold,
 * so that a second press never hits something else. The start has room for a translation in any language. Without room
 * for all of it, as in half a window, the bar takes two rows.
 */
export const RecordingBar = ({ start, center, end }: RecordingBarProps) => (
  <div className="@container">
    <div className="mx-auto grid max-w-[60rem] grid-cols-[27.5rem_auto_1fr] items-center gap-x-3 gap-y-1.5 rounded-[32px] border border-ink-200 bg-surface px-2.5 py-[7px] shadow-pop @max-[57rem]:grid-cols-[auto_1fr] @max-[60rem]:gap-x-2">
      <div className="flex min-h-tool items-center gap-0.5 @max-[57rem]:col-span-full">{start}</div>
      {center}
      <div className="flex items-center justify-end gap-0.5">{end}</div>
    </div>
  </div>
);
