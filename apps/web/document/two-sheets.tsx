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

/** All that there is, where nothing stands beside it. */
export const OneSheet = ({ label, children }: { label: string; children: ReactNode }) => (
  <div className="flex min-h-0 flex-1 flex-col px-4 sm:px-5">
    <section aria-label={label} className={`${PAPER} w-full max-w-5xl flex-1 max-md:mb-4`}>
      <ErrorBoundary>{children}</ErrorBoundary>
    </section>
  </div>
);

interface TwoSheetsProps {
  minutes: ReactNode;
  transcript: ReactNode;
  /** The sheet with the transcript */
  side?: Ref<HTMLElement>;
}

/** The minutes, or what stands there until they do, beside what was said; one below the other in narrow windows. */
export function TwoSheets({ minutes, transcript, side }: TwoSheetsProps) {
  const t = useTranslations("common.review");
  const panes = useRef<HTMLDivElement>(null);
  const [width, setWidth] = usePersistedWidth(transcriptPane);
  return (
    <div
      ref={panes}
      className="flex min-h-0 flex-1 px-4 max-md:flex-none max-md:flex-col max-md:gap-3 max-md:pb-4 md:pl-5"
    >
      <section
        aria-label={t("tabMinutes")}
        className={`${PAPER} flex-1 max-md:max-h-[min(85dvh,100dvh-8.5rem)]`}
      >
        <ErrorBoundary>{minutes}</ErrorBoundary>
      </section>
      <PaneResizer
        container={panes}
        width={width}
        onChange={setWidth}
        label={t("resizeTranscript")}
        pane={transcriptPane}
      />
      <section
        ref={side}
        aria-label={t("transcriptTitle")}
        className={`${PAPER} max-md:h-[85dvh] max-md:w-auto!`}
        style={{ width: `${width}%` }}
      >
        <ErrorBoundary>{transcript}</ErrorBoundary>
      </section>
    </div>
  );
}
