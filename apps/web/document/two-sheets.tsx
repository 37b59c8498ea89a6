import { clsx } from "clsx";
import { type ReactNode, type Ref, useRef } from "react";
import { useTranslations } from "../messages";
import { ErrorBoundary, PaneResizer, storedPane, usePersistedWidth } from "../ui";

export const transcriptPane = storedPane("dk.review.transcriptWidth", {
  min: 30,
  max: 60,
  default: 42,
  widest: 48,
  step: 2,
  wideFrom: "md",
});
const PAPER =
  "relative flex min-h-0 min-w-0 flex-col overflow-hidden bg-surface shadow-card max-md:rounded-card md:rounded-t-card";

/** Of a sheet that has the desk to itself */
const ALONE = "max-w-5xl flex-1";

interface TwoSheetsProps {
  /** Null where only the other sheet is there. That one stays what it is when this one comes or goes. */
  minutes: ReactNode;
  /** The same */
  transcript: ReactNode;
  /** The sheet with the transcript */
  side?: Ref<HTMLElement>;
  /** What the transcript's sheet holds, where that is something else */
  sideLabel?: string;
}

/** The minutes, or what stands there until they do, beside what was said; one below the other in narrow windows. */
export function TwoSheets({ minutes, transcript, side, sideLabel }: TwoSheetsProps) {
  const t = useTranslations("common.review");
  const panes = useRef<HTMLDivElement>(null);
  const [width, setWidth] = usePersistedWidth(transcriptPane);
  const areBoth = Boolean(minutes && transcript);
  return (
    <div
      ref={panes}
      className={clsx(
        "flex min-h-0 flex-1 px-4 max-md:pb-4 md:pl-5",
        areBoth && "max-md:flex-none max-md:flex-col max-md:gap-3",
      )}
    >
      {minutes && (
        <section
          aria-label={t("tabMinutes")}
          className={clsx(PAPER, areBoth ? "flex-1 max-md:not-low:max-h-[min(85dvh,100dvh-8.5rem)]" : ALONE)}
        >
          <ErrorBoundary>{minutes}</ErrorBoundary>
        </section>
      )}
      {areBoth && (
        <PaneResizer
          container={panes}
          width={width}
          onChange={setWidth}
          label={t("resizeTranscript")}
          pane={transcriptPane}
        />
      )}
      {transcript && (
        <section
          ref={side}
          aria-label={sideLabel ?? t("transcriptTitle")}
          className={clsx(PAPER, areBoth ? "max-md:h-[85dvh] max-md:low:h-104 max-md:w-auto!" : ALONE)}
          style={areBoth ? { width: `${width}%` } : undefined}
        >
          <ErrorBoundary>{transcript}</ErrorBoundary>
        </section>
      )}
    </div>
  );
}
