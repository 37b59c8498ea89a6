import { type ReactNode, useId, useState } from "react";
import { type Sheet, SheetTabs } from "../document/sheet-tabs";
import { TwoSheets } from "../document/two-sheets";
import { isPhoneViewport } from "../lib/viewport";
import type { Rename } from "../meeting-actions/title/use-rename";
import { MeetingHead } from "./meeting-head";

interface MinutesPageFrameProps {
  sessionId: string;
  title: string;
  /** Without it the member may not change the title. */
  rename?: Rename | false;
  /** The sheet that the minutes will stand on */
  children: ReactNode;
  transcript: ReactNode;
}

/** A meeting that has no minutes to show yet, beside what was said. */
export function MinutesPageFrame(props: MinutesPageFrameProps) {
  // For as long as the page is open: another frame would close the transcript's editor and stop the sound.
  const [Frame] = useState(() => (isPhoneViewport() ? PhoneFrame : WideFrame));
  return <Frame {...props} />;
}

const WideFrame = ({ sessionId, title, rename, children, transcript }: MinutesPageFrameProps) => (
  <div data-full-bleed="" className="flex flex-col md:h-full">
    <MeetingHead sessionId={sessionId} title={title} rename={rename} />
    <TwoSheets minutes={children} transcript={transcript} />
  </div>
);

function PhoneFrame({ sessionId, title, rename, children, transcript }: MinutesPageFrameProps) {
  const panelId = useId();
  const [pane, setPane] = useState<Sheet>("minutes");
  return (
    <div data-full-bleed="" className="flex h-full flex-col">
      <MeetingHead sessionId={sessionId} title={title} rename={rename} />
      <SheetTabs panelId={panelId} value={pane} onChange={setPane} />
      {/* Both stay, with what was typed and how far one has read. */}
      <div
        id={panelId}
        role="tabpanel"
        aria-labelledby={`${panelId}-tab-${pane}`}
        className="min-h-0 flex-1 *:h-full *:flex-col"
      >
        <div className={pane === "minutes" ? "flex overflow-auto" : "hidden"}>{children}</div>
        <div className={pane === "transcript" ? "flex bg-surface" : "hidden"}>{transcript}</div>
      </div>
    </div>
  );
}
