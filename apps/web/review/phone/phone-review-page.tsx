import { useState } from "react";
import { BackToMinutesButton } from "../../document/back-to-minutes-button";
import { type Sheet, SheetTabs } from "../../document/sheet-tabs";
import { useEvidenceSheet } from "../../document/use-evidence-sheet";
import { useTranslations } from "../../messages";
import { SessionTranscript } from "../../transcript/read/session-transcript";
import { FontSizeControl } from "../../transcript/reading-size";
import { ErrorBoundary, MeetingHeading, UnderScrollbar, useLostFocus } from "../../ui";
import { useApproval } from "../approval/approval-provider";
import { useReviewAssistant } from "../assistant/use-review-assistant";
import { useEditing } from "../editing/editing-provider";
import { useReviewRating } from "../output/review-rating";
import { useReading } from "../reading/reading-provider";
import { useReview } from "../use-review";
import { MinutesTab } from "./minutes-tab";
import { PhoneReviewActionBar } from "./phone-review-action-bar";

type Tab = Sheet | "assistant";

/** One sheet at a time: the minutes, or what was said. Each keeps its place. */
export function PhoneReviewPage() {
  const { review, focus } = useReview();
  const reading = useReading();
  const { size } = reading;
  const rating = useReviewRating();
  const assistant = useReviewAssistant();
  const t = useTranslations("common.review");
  const live = useTranslations("common.live");
  const isEditing = useEditing().edit !== null;
  const heading = useLostFocus(`${isEditing} ${useApproval().step}`);
  const [chosenTab, setTab] = useState<Tab>(focus.segment ? "transcript" : "minutes");
  const [followed, setFollowed] = useState(focus);
  if (followed !== focus) {
    setFollowed(focus);
    if (focus.segment || focus.item) setTab(focus.segment ? "transcript" : "minutes");
  }
  const [wasEditing, setWasEditing] = useState(isEditing);
  // The bar offers it beside the transcript, too.
  if (wasEditing !== isEditing) {
    setWasEditing(isEditing);
    if (isEditing) setTab("minutes");
  }
  const tab = assistant.isShown ? "assistant" : chosenTab;
  const [wasCiting, setWasCiting] = useState(false);
  // An answer leads to what was said.
  if (wasCiting !== assistant.isCiting) {
    setWasCiting(assistant.isCiting);
    if (assistant.isCiting) setTab("transcript");
  }
  const [hasComeFromMinutes, setComeFromMinutes] = useState(false);
  const open = (next: Tab, fromMinutes: boolean) => {
    if (next !== "assistant") setTab(next);
    assistant.show(next === "assistant");
    setComeFromMinutes(fromMinutes);
  };
  const evidence = useEvidenceSheet({
    reading,
    transcript: review.transcript,
    speakers: review.transcript_state,
    fontSize: size.transcript,
    onRead: () => open("transcript", true),
  });
  const goBack = () => {
    open("minutes", false);
    evidence.focusBack();
  };
  const fontSize = <FontSizeControl touch label={live("fontSize")} size={size} onChange={reading.setSize} />;

  return (
    <div data-full-bleed="" className="flex h-full flex-col">
      <MeetingHeading
        ref={heading}
        tabIndex={-1}
        title={review.session.title}
        className="truncate px-4 pb-1 font-semibold outline-none"
      />
      <SheetTabs
        panelId="review-pane"
        value={tab}
        onChange={(next) => open(next, false)}
        others={[{ id: "assistant", label: t("phone.tabAssistant"), absent: !assistant.isOffered }]}
      />
      <div id="review-pane" role="tabpanel" className="relative flex min-h-0 flex-1 flex-col bg-surface">
        <div hidden={tab !== "minutes"} className="scroller-0 min-h-0 flex-1">
          <ErrorBoundary>
            <UnderScrollbar>
              <MinutesTab fontSize={fontSize} links={evidence.links} />
            </UnderScrollbar>
          </ErrorBoundary>
        </div>
        <div className={tab === "transcript" ? "relative flex min-h-0 flex-1 flex-col" : "hidden"}>
          <ErrorBoundary>
            <SessionTranscript
              {...reading.pane}
              phone
              review={review}
              fontSize={size.transcript}
              start={fontSize}
              assistant={assistant}
            />
          </ErrorBoundary>
          {hasComeFromMinutes && <BackToMinutesButton onBack={goBack} />}
        </div>
        {tab === "assistant" && <div className="flex flex-none justify-end px-1.5">{assistant.tools}</div>}
        {assistant.panel}
      </div>
      {tab !== "assistant" && <PhoneReviewActionBar onRate={rating.open} />}
      {rating.layers}
      {evidence.sheet}
    </div>
  );
}
