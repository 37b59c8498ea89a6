import type { TranscriptSegment } from "@rurove/api-client/resources/transcript";
import { clsx } from "clsx";
import { useId, useState } from "react";
import { BackToMinutesButton } from "../../document/back-to-minutes-button";
import { type Sheet, SheetTabs } from "../../document/sheet-tabs";
import { useEvidenceSheet } from "../../document/use-evidence-sheet";
import type { SpeakerState } from "../../transcript/speakers/resolve-speaker-labels";
import { ErrorBoundary } from "../../ui";
import { keptPlace } from "./kept-place";
import type { SheetsProps } from "./wide-sheets";

interface PhoneSheetsProps extends SheetsProps {
  shareId: string;
  said: readonly TranscriptSegment[];
  speakers: SpeakerState;
  fontSize: number;
}

/** The minutes or what was said; statements behind an item open over the minutes first. */
export function PhoneSheets({ shareId, reading, minutes, transcript, ...props }: PhoneSheetsProps) {
  const { said, speakers, fontSize } = props;
  const panelId = useId();
  const kept = keptPlace("sheet", shareId);
  const [chosen, setSheet] = useState<Sheet>(() => kept.read() ?? "minutes");
  const areBoth = minutes !== null && transcript !== null;
  const sheet = areBoth ? chosen : minutes ? "minutes" : "transcript";
  const [hasComeFromMinutes, setComeFromMinutes] = useState(false);
  const open = (next: Sheet, fromMinutes: boolean) => {
    setSheet(next);
    kept.store(next);
    setComeFromMinutes(fromMinutes);
  };
  const evidence = useEvidenceSheet({
    reading,
    transcript: said,
    speakers,
    fontSize,
    onRead: () => open("transcript", true),
  });
  const goBack = () => {
    open("minutes", false);
    evidence.focusBack();
  };
  return (
    <>
      {areBoth && <SheetTabs panelId={panelId} value={sheet} onChange={(next) => open(next, false)} />}
      <div
        id={panelId}
        {...(areBoth && { role: "tabpanel", "aria-labelledby": `${panelId}-tab-${sheet}` })}
        className={clsx(
          "relative flex min-h-0 flex-1 flex-col bg-surface",
          // Zoomed in, what stands above scrolls away. The transcript scrolls by itself, and needs a height for that.
          "low:flex-none",
          sheet === "transcript" && "low:h-104",
        )}
      >
        <div className={sheet === "minutes" ? "flex min-h-0 flex-1 flex-col" : "hidden"}>
          <ErrorBoundary>{minutes?.(evidence.links)}</ErrorBoundary>
        </div>
        <div className={sheet === "transcript" ? "flex min-h-0 flex-1 flex-col" : "hidden"}>
          <ErrorBoundary>{transcript}</ErrorBoundary>
        </div>
        {areBoth && hasComeFromMinutes && <BackToMinutesButton onBack={goBack} />}
      </div>
      {evidence.sheet}
    </>
  );
}
