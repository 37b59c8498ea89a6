import { useLayoutEffect, useRef } from "react";
import { TwoSheets } from "../document/two-sheets";
import { useSheetBelow } from "../document/use-sheet-below";
import { MeetingTitle } from "../meeting-actions/title/meeting-title";
import { useTranslations } from "../messages";
import { SessionTranscript } from "../transcript/read/session-transcript";
import { FontSizeControl } from "../transcript/reading-size";
import { Button, useLostFocus } from "../ui";
import { useApproval } from "./approval/approval-provider";
import { useReviewAssistant } from "./assistant/use-review-assistant";
import { ConflictChoices } from "./editing/conflict-choices";
import { EditActions, EditState } from "./editing/edit-bar";
import { EditedMinutes } from "./editing/edited-minutes";
import { useEditing } from "./editing/editing-provider";
import { useSteadyPlace } from "./editing/use-steady-place";
import { MinutesNotices } from "./head/minutes-notices";
import { StatusLine, useDraftNotice } from "./head/status-line";
import { TopActions } from "./head/top-actions";
import { MinutesTools } from "./output/minutes-tools";
import { useOutput } from "./output/output-provider";
import { ReviewRating } from "./output/review-rating";
import { MinutesWords } from "./reading/minutes-words";
import { useReading } from "./reading/reading-provider";
import { ShownMinutes } from "./reading/shown-minutes";
import { useSending } from "./sending/sending-provider";
import { useUnfinishedWork } from "./unfinished-work";
import { useReview } from "./use-review";

/** A head on the desk, below it two sheets of paper: the minutes and what was said. */
export function ReviewPageLayout() {
  const { review } = useReview();
  const { place, pane, size } = useReading();
  const assistant = useReviewAssistant();
  const { side, wayBack } = useSheetBelow(place);
  return (
    <div data-full-bleed="" className="flex flex-col md:h-full">
      <Head />
      <TwoSheets
        side={side}
        minutes={<MinutesSheet />}
        transcript={
          <>
            <SessionTranscript {...pane} review={review} fontSize={size.transcript} assistant={assistant} />
            {wayBack}
          </>
        }
      />
      {/* There the assistant has its button to send. */}
      <ReviewRating hidden={assistant.isShown} />
    </div>
  );
}

function Head() {
  const { review, rename } = useReview();
  const t = useTranslations("common.review");
  const isUnfinished = useUnfinishedWork() !== null;
  const draftNotice = useDraftNotice();
  const connectors = useTranslations("connectors.execution");
  const { sent } = useSending();
  // Here it comes late without moving a button.
  const notice = draftNotice ?? (sent && connectors("resultSummary", sent));
  const { title, can_decide } = review.session;
  return (
    <header className="flex min-h-[68px] flex-none flex-wrap items-center gap-x-6 gap-y-1 pr-4 pb-2 pl-5">
      <div className="min-w-0 flex-[1_1_20rem]">
        <MeetingTitle
          title={title}
          rename={can_decide && rename}
          unavailable={isUnfinished ? t("renameUnavailable") : undefined}
        />
        <div className="flex min-w-0 items-center gap-1.5 text-ink-600 text-xs">
          <StatusLine />
          {notice && (
            <span title={notice} className="truncate pl-0.5">
              {notice}
            </span>
          )}
        </div>
      </div>
      <TopActions />
    </header>
  );
}

function MinutesSheet() {
  const { minutes, standing, isApproved } = useReview();
  const editing = useEditing();
  const { translation } = useOutput();
  const { links, size, setSize } = useReading();
  const t = useTranslations("common.review");
  const live = useTranslations("common.live");
  const scroller = useRef<HTMLDivElement>(null);
  const editButton = useRef<HTMLButtonElement>(null);
  // An approval takes its button away, and so does the first translation.
  const heading = useLostFocus(`${useApproval().step} ${translation.shown !== null}`);
  const isEditing = editing.edit !== null;
  const isTranslated = translation.shown !== null;
  useSteadyPlace(scroller, isEditing);
  // The button that was pressed has gone: the keyboard goes on in the text, and afterwards where it began.
  const wasEditing = useRef(isEditing);
  useLayoutEffect(() => {
    const isSame = wasEditing.current === isEditing;
    wasEditing.current = isEditing;
    if (isSame || document.activeElement !== document.body) return;
    (isEditing ? scroller.current : editButton.current)?.focus({ preventScroll: true });
  }, [isEditing]);
  return (
    <>
      <div className="flex min-h-12 flex-none flex-wrap items-center gap-1 border-ink-200 border-b py-1 pr-2.5 pl-7">
        {isEditing ? (
          <EditState />
        ) : (
          <h2 ref={heading} tabIndex={-1} className="mr-auto font-semibold outline-none">
            {t("tabMinutes")}
          </h2>
        )}
        {isEditing ? (
          <EditActions />
        ) : (
          <>
            <MinutesTools />
            {standing.isLatest && (
              <Button
                ref={editButton}
                type="button"
                disabled={isTranslated}
                title={
                  isTranslated ? t("translate.editLocked") : isApproved ? t("editApprovedTip") : undefined
                }
                onClick={editing.begin}
              >
                {t("edit")}
              </Button>
            )}
          </>
        )}
        {/* At the end, where no tool that comes or goes moves it */}
        <FontSizeControl label={live("fontSize")} size={size} onChange={setSize} />
      </div>
      <MinutesNotices />
      <div
        ref={scroller}
        tabIndex={-1}
        className="@container/sheet scroller-7 min-h-0 flex-1 [overflow-anchor:none] pt-[30px] pb-12 outline-none"
      >
        <MinutesWords onFocus={editing.turnToField}>
          {editing.conflict ? (
            <ConflictChoices
              conflict={editing.conflict}
              bodyMarkdown={minutes.body_markdown}
              fontSize={size.minutes}
            />
          ) : editing.edit ? (
            <EditedMinutes
              edit={editing.edit}
              editing={editing}
              bodyMarkdown={minutes.body_markdown}
              fontSize={size.minutes}
            />
          ) : (
            <ShownMinutes links={links} />
          )}
        </MinutesWords>
      </div>
    </>
  );
}
