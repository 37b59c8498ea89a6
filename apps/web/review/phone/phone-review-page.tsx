import type { MinutesItem } from "@rurove/api-client/resources/minutes";
import { type ReactNode, useMemo, useRef, useState } from "react";
import { BackToMinutesButton } from "../../document/back-to-minutes-button";
import { EvidenceSheet } from "../../document/evidence-sheet";
import { MoreIcon, SendIcon } from "../../icons";
import { TitleDialog } from "../../meeting-actions/title/title-dialog";
import { useTranslations } from "../../messages";
import { SessionTranscript } from "../../transcript/read/session-transcript";
import { FontSizeControl } from "../../transcript/reading-size";
import { readTranscript } from "../../transcript/speakers/transcript-view";
import { Button, ErrorBoundary, IconButton, PhoneActionBar, TabBar, useLostFocus } from "../../ui";
import { useReviewAssistant } from "../assistant/use-review-assistant";
import { EditState } from "../editing/edit-bar";
import { EditedMinutes } from "../editing/edited-minutes";
import { useEditing } from "../editing/editing-provider";
import { MinutesNotices } from "../head/minutes-notices";
import { StatusLine, useDraftNotice } from "../head/status-line";
import { ApproveButton } from "../head/top-actions";
import { useOutput } from "../output/output-provider";
import { useReviewRating } from "../output/review-rating";
import { useReading } from "../reading/reading-provider";
import { ShownMinutes } from "../reading/shown-minutes";
import { useSending } from "../sending/sending-provider";
import { useReview } from "../use-review";
import { MoreSheet } from "./more-sheet";
import { PhoneEditedMinutes } from "./phone-edited-minutes";

type Tab = "minutes" | "transcript" | "assistant";

/** The statements that a sheet shows */
interface ShownEvidence {
  /** Null for a line of the discussion */
  item: MinutesItem | null;
  ids: readonly string[];
}

/** One sheet at a time: the minutes, or what was said. Each keeps its place. */
export function PhoneReviewPage() {
  const { review, rename, focus } = useReview();
  const reading = useReading();
  const { evidence, size } = reading;
  const output = useOutput();
  const rating = useReviewRating();
  const assistant = useReviewAssistant();
  const isEditing = useEditing().edit !== null;
  const t = useTranslations("common.review");
  const live = useTranslations("common.live");
  const heading = useLostFocus(isEditing);
  const [chosenTab, setTab] = useState<Tab>(focus.segment ? "transcript" : "minutes");
  const tab = assistant.isShown ? "assistant" : chosenTab;
  const [wasCiting, setWasCiting] = useState(false);
  // An answer leads to what was said.
  if (wasCiting !== assistant.isCiting) {
    setWasCiting(assistant.isCiting);
    if (assistant.isCiting) setTab("transcript");
  }
  const [hasComeFromMinutes, setComeFromMinutes] = useState(false);
  const [shown, setShown] = useState<ShownEvidence | null>(null);
  const evidenceButton = useRef<Element>(null);
  const [sheet, setSheet] = useState<"more" | "rename" | null>(null);
  const view = useMemo(
    () => readTranscript(review.transcript, review.transcript_state, true),
    [review.transcript, review.transcript_state],
  );
  const open = (next: Tab, fromMinutes: boolean) => {
    if (next !== "assistant") setTab(next);
    assistant.show(next === "assistant");
    setComeFromMinutes(fromMinutes);
  };
  const showEvidence = (item: MinutesItem | null, wanted: readonly string[]) => {
    evidenceButton.current = document.activeElement;
    const ids = wanted.filter((id) => view.positions.has(id));
    if (ids.length > 0) setShown({ item, ids });
  };
  const readEvidence = ({ item, ids }: ShownEvidence) => {
    setShown(null);
    open("transcript", true);
    const isSelected = evidence.item === (item?.document_key ?? null) && evidence.ids.join() === ids.join();
    if (isSelected) return;
    if (item) reading.selectItem(item);
    else reading.selectSegments(ids);
  };
  const openMore = () => {
    const { status, retry } = output.document;
    if (status === "failed") retry();
    setSheet("more");
  };
  const goBack = () => {
    open("minutes", false);
    // It can take the focus once it is shown again.
    requestAnimationFrame(() => (evidenceButton.current as HTMLElement | null)?.focus());
  };
  const fontSize = <FontSizeControl touch label={live("fontSize")} size={size} onChange={reading.setSize} />;

  return (
    <div data-full-bleed="" className="flex h-full flex-col">
      <h1
        ref={heading}
        tabIndex={-1}
        dir="auto"
        title={review.session.title}
        className="truncate px-4 pb-1 font-semibold outline-none"
      >
        {review.session.title}
      </h1>
      <div className="*:px-4 **:[[role=tablist]]:*:flex-1">
        <TabBar<Tab>
          value={tab}
          onChange={(next) => open(next, false)}
          fitOnPhone
          items={[
            { id: "minutes", label: t("tabMinutes") },
            { id: "transcript", label: t("transcriptTitle") },
            ...(assistant.isOffered ? [{ id: "assistant" as const, label: t("phone.tabAssistant") }] : []),
          ]}
          aria={{ label: t("phone.paneLabel"), panelId: "review-pane" }}
        />
      </div>
      <div id="review-pane" role="tabpanel" className="relative flex min-h-0 flex-1 flex-col bg-surface">
        <div hidden={tab !== "minutes"} className="min-h-0 flex-1 overflow-auto">
          <ErrorBoundary>
            <MinutesTab fontSize={fontSize} onEvidence={showEvidence} />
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
      {tab !== "assistant" && <PhoneReviewActionBar onMore={openMore} />}
      {rating.layers}
      {shown && (
        <EvidenceSheet
          segments={review.transcript.filter(({ id }) => shown.ids.includes(id))}
          labelOf={view.labelOf}
          quotes={shown.item?.evidence_quotes ?? {}}
          fontSize={size.transcript}
          onClose={() => setShown(null)}
          onRead={() => readEvidence(shown)}
        />
      )}
      {sheet === "more" && (
        <MoreSheet onRename={() => setSheet("rename")} onRate={rating.open} onClose={() => setSheet(null)} />
      )}
      {sheet === "rename" && (
        <TitleDialog
          heading={t("renameTitle")}
          label={t("itemTitle")}
          submitLabel={t("phone.renameSave")}
          title={review.session.title}
          error={rename.hasFailed && t("renameFailed")}
          onSave={rename.run}
          onClose={() => setSheet(null)}
        />
      )}
    </div>
  );
}

interface MinutesTabProps {
  fontSize: ReactNode;
  onEvidence: (item: MinutesItem | null, segmentIds: readonly string[]) => void;
}

function MinutesTab({ fontSize, onEvidence }: MinutesTabProps) {
  const { minutes } = useReview();
  const editing = useEditing();
  const { size } = useReading();
  const t = useTranslations("common.review");
  const notice = useDraftNotice();
  const { edit } = editing;
  const edited = { editing, bodyMarkdown: minutes.body_markdown, fontSize: size.minutes };
  return (
    <>
      <div className="sticky top-0 z-2 flex min-h-12 items-center gap-1.5 border-ink-200 border-b bg-surface pr-1.5 pl-4">
        {edit ? (
          <EditState />
        ) : (
          <>
            <StatusLine />
            <span className="ml-auto">{fontSize}</span>
          </>
        )}
      </div>
      <MinutesNotices />
      <div className="px-4 pt-4 pb-8">
        {(edit ? t("phone.editHelp") : notice) && (
          <p className="phrase mb-3.5 text-ink-600 text-xs">{edit ? t("phone.editHelp") : notice}</p>
        )}
        {edit?.document && <EditedMinutes edit={edit} {...edited} />}
        {edit && !edit.document && <PhoneEditedMinutes edit={edit} {...edited} />}
        {!edit && (
          <ShownMinutes
            links={{
              onSegments: (ids) => onEvidence(null, ids),
              onEvidence: (item) => onEvidence(item, item.evidence_segment_ids),
            }}
          />
        )}
      </div>
    </>
  );
}

/** The one thing to do next, within reach of the thumb. */
function PhoneReviewActionBar({ onMore }: { onMore: () => void }) {
  const { review, standing, isApproved } = useReview();
  const editing = useEditing();
  const sending = useSending();
  const t = useTranslations("common.review");
  const sendTo = useTranslations("connectors.sendTo");
  const save = (
    <Button
      type="button"
      variant="primary"
      size="lg"
      className="flex-1"
      busy={editing.isSaving}
      aria-disabled={!editing.hasChanges || undefined}
      title={editing.hasChanges ? undefined : t("saveDraftUnchanged")}
      onClick={() => editing.hasChanges && editing.finish({ asks: true })}
    >
      {t(editing.isSaving ? "saving" : "saveDraft")}
    </Button>
  );
  return (
    <PhoneActionBar label={t("phone.actions")}>
      {editing.edit ? (
        <>
          <Button type="button" size="lg" className="flex-1" busy={editing.isSaving} onClick={editing.cancel}>
            {t("editBar.cancel")}
          </Button>
          {save}
        </>
      ) : (
        <>
          {!isApproved && review.session.can_decide && (
            <span className="flex-1 *:w-full [&_button]:w-full">
              <ApproveButton />
            </span>
          )}
          {!isApproved && !review.session.can_decide && save}
          {isApproved && (
            <Button
              type="button"
              variant={standing.isLatest ? "primary" : "locked"}
              size="lg"
              className="flex-1"
              disabled={!standing.isLatest}
              title={standing.isLatest ? undefined : t("olderVersion.sendLocked")}
              onClick={sending.open}
            >
              <SendIcon />
              {sendTo("menu")}
            </Button>
          )}
          <IconButton label={t("phone.more")} size="lg" aria-haspopup="dialog" onClick={onMore}>
            <MoreIcon size={20} />
          </IconButton>
        </>
      )}
    </PhoneActionBar>
  );
}
