import type { ReactNode } from "react";

interface RecordingBarProps {
  start: ReactNode;
  /** The transport; it stays in the middle whatever stands beside it */
  center: ReactNode;
  end: ReactNode;
}

/**
 * Floats under a transcript: what is heard, the recording, how it is shown. It grows to the right, so that nothing at its
 * start moves away from the pointer. In a small window the middle gives way first; without room for all of it, as in half
 * a window, the bar takes two rows, and sooner where a tool has to explain itself (`data-note`).
 */
export const RecordingBar = ({ start, center, end }: RecordingBarProps) => (
  <div className="@container flex before:max-w-[max(0px,calc((100cqw-60rem)/2))] before:flex-1 before:content-['']">
    <div className="grid w-fit min-w-[min(100%,60rem)] max-w-full shrink-0 grid-cols-[1fr_auto_1fr] items-center gap-3 rounded-[32px] border border-ink-200 bg-surface px-2.5 py-[7px] shadow-pop @max-[60rem]:grid-cols-[auto_1fr_auto] @max-[60rem]:justify-items-center @max-[55rem]:grid-cols-[auto_1fr] @max-[55rem]:justify-items-stretch @max-[55rem]:gap-x-2 @max-[55rem]:gap-y-1.5 @max-[62rem]:has-data-note:grid-cols-[auto_1fr] @max-[62rem]:has-data-note:justify-items-stretch @max-[62rem]:has-data-note:gap-x-2 @max-[62rem]:has-data-note:gap-y-1.5">
      <div className="flex items-center gap-0.5 @max-[55rem]:col-span-full @max-[62rem]:has-data-note:col-span-full">
        {start}
      </div>
      {center}
      <div className="flex items-center justify-end gap-0.5">{end}</div>
    </div>
  </div>
);
