import { clsx } from "clsx";
import type { ReactNode } from "react";

interface TalkCardProps {
  /** The speaker's chip */
  speaker: ReactNode;
  time?: ReactNode;
  children: ReactNode;
  /** Still being recognised */
  draft?: boolean;
  /** The original and its translation side by side */
  columns?: boolean;
  /** Of the paper that the words stand on */
  className?: string;
}

/** A turn of a transcript: the speaker in the margin, the words in the card, as in a script. */
export const TalkCard = ({
  speaker,
  time,
  children,
  draft = false,
  columns = false,
  className,
}: TalkCardProps) => (
  <article className="grid grid-cols-[76px_minmax(0,1fr)] gap-x-3 3xl:grid-cols-[92px_minmax(0,1fr)]">
    <div className="flex flex-col items-end gap-[3px] pt-2.5 3xl:h-10.5 3xl:flex-row-reverse 3xl:flex-wrap 3xl:content-center 3xl:items-center 3xl:justify-between 3xl:gap-0 3xl:pt-0">
      {speaker}
      {time && <time className="mono text-2xs text-ink-500">{time}</time>}
    </div>
    <div
      className={clsx(
        "rounded-card border border-ink-200 px-4 py-[9px] leading-talk",
        draft ? "border-dashed" : "bg-surface",
        columns && "grid grid-cols-2 items-baseline gap-6",
        className,
      )}
    >
      {children}
    </div>
  </article>
);
