import { clsx } from "clsx";
import { type ReactNode, useRef } from "react";
import { CloseIcon, FlagIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { IconButton } from "../../ui";
import { SentenceTime } from "../sentence/sentence-time";
import type { TranscriptMark } from "./create-marks-store";
import type { TranscriptMarksView } from "./use-transcript-marks";

const HOW = {
  pointer: "emptyHowPointer",
  liveTouch: "emptyHowLiveTouch",
  reviewTouch: "emptyHowReviewTouch",
} as const;

export interface MarksListProps {
  marks: TranscriptMarksView;
  speaker: (mark: TranscriptMark) => ReactNode;
  onJump: (mark: TranscriptMark) => void;
  onUnmark: (mark: TranscriptMark) => void;
  /** How sentences are marked here, for those who haven't yet */
  how: keyof typeof HOW;
  phone?: boolean;
}

export function MarksList({
  marks: { marks, status },
  speaker,
  onJump,
  onUnmark,
  how,
  phone = false,
}: MarksListProps) {
  const t = useTranslations("common.transcriptMarks");
  const list = useRef<HTMLUListElement>(null);

  // The row goes with its button, and the focus with it: the next row takes it, after the last one the list's head.
  const unmark = (mark: TranscriptMark, index: number) => {
    const rows = list.current?.children;
    const neighbour = rows?.[index + 1] ?? rows?.[index - 1];
    const next =
      neighbour?.lastElementChild ?? list.current?.closest("[role=dialog]")?.querySelector("button");
    (next as HTMLElement | undefined)?.focus();
    onUnmark(mark);
  };

  if (marks.length === 0 && status !== "ready")
    return (
      <p role="status" className="px-2 py-2 text-ink-600">
        {t("loading")}
      </p>
    );
  if (marks.length === 0)
    return (
      <div className="phrase px-2 py-2">
        <p>{t("empty")}</p>
        <p className="text-ink-600 text-xs">
          {t.rich(HOW[how], { flag: () => <FlagIcon size={14} className="mx-0.5 inline align-[-2px]" /> })}
        </p>
      </div>
    );
  return (
    <ul ref={list}>
      {marks.map((mark, index) => (
        <li
          key={mark.id ?? `s${mark.seq}`}
          className="flex items-center rounded-control focus-within:bg-ink-100 hover:bg-ink-100"
        >
          <button
            type="button"
            onClick={() => onJump(mark)}
            className={clsx(
              "min-w-0 flex-1 rounded-control text-left -outline-offset-2",
              phone ? "line-clamp-2 min-h-touch py-1 leading-8" : "flex min-h-[42px] items-center gap-2 px-2",
            )}
          >
            <SentenceTime ms={mark.startMs} className="mr-2 flex-none sm:mr-0" />
            <span className="flex-none whitespace-nowrap">{speaker(mark)}</span>
            <span className={phone ? "ml-2" : "truncate"}>{mark.text}</span>
          </button>
          <IconButton
            label={t("unmark")}
            title={phone ? undefined : t("unmark")}
            className={phone ? "size-touch" : "mr-1 size-7"}
            onClick={() => unmark(mark, index)}
          >
            <CloseIcon size={14} />
          </IconButton>
        </li>
      ))}
    </ul>
  );
}
