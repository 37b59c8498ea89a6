import type { MinutesItem, MinutesReview } from "@rurove/api-client/resources/minutes";
import { useEffect, useEffectEvent, useState } from "react";
import { useLocale } from "use-intl";
import type { Rename } from "../meeting-actions/title/use-rename";
import { useTranslations } from "../messages";
import { useMinutesRating } from "../minutes/output/minutes-rating";
import { useMinutesOutput } from "../minutes/output/use-minutes-output";
import { askConsent } from "../navigation/leaving/ask-consent";
import type { LeaveReason } from "../navigation/leaving/at-stake";
import { useLeaveGuard } from "../navigation/leaving/use-leave-guard";
import { useAppRouter } from "../navigation/route-context";
import { useAppSearchParams } from "../navigation/use-location";
import { useEvidence } from "../transcript/read/use-evidence";
import { useTranscriptPlace } from "../transcript/read/use-transcript-place";
import { useReadingSize } from "../transcript/reading-size";
import { useSuccess } from "../ui";
import { NotHereYetDialog } from "../ui/display/not-here-yet";
import { ApprovalDialogs } from "./approval/approval-dialogs";
import { useApproval } from "./approval/use-approval";
import { useReviewAssistant } from "./assistant/use-review-assistant";
import { type Minutes, useMinutesEditing } from "./editing/use-minutes-editing";
import { useRegenerationLock } from "./head/use-regeneration-lock";
import { type Question, ReviewQuestion } from "./review-question";
import { standingOf } from "./versions/standing";

/** What a link to the page points at */
export interface ReviewFocus {
  item: string | null;
  segment: string | null;
  /** The way to other tools, for the item */
  externalTools: boolean;
}

export interface ReviewPageProps {
  review: MinutesReview;
  minutes: Minutes;
  rename: Rename;
  focus: ReviewFocus;
  onReview: (review: MinutesReview) => void;
  /** Opens the page on which the minutes are drafted anew. */
  onRegenerate: () => void;
}

/** Everything that happens on the review page, whatever its layout. */
export function useReviewPage(props: ReviewPageProps) {
  const { review, minutes, focus, onReview, onRegenerate } = props;
  const t = useTranslations("common.review");
  const sendTo = useTranslations("connectors.sendTo");
  const sharing = useTranslations("common.sharing");
  const locale = useLocale();
  const router = useAppRouter();
  const hasVersion = useAppSearchParams().has("version");
  const [size, setSize] = useReadingSize();
  const { showSuccess, toast } = useSuccess();
  const standing = standingOf(review);
  const sessionId = review.session.id;

  const editing = useMinutesEditing({ review, minutes, isLatest: standing.isLatest, onReview });
  const approval = useApproval({ minutes, sessionId, editing, onReview });
  const evidence = useEvidence(review.transcript);
  const regenerationLock = useRegenerationLock(review);
  const [question, setQuestion] = useState<Question | null>(null);
  const [absent, setAbsent] = useState<string | null>(() =>
    focus.externalTools && standing.isLatest && minutes.status === "approved" ? sendTo("menu") : null,
  );
  const isApproved = minutes.status === "approved";
  const isBusy = editing.isSaving || approval.isBusy;
  const { title } = review.session;
  const { version, revision, language } = minutes;
  const rating = useMinutesRating({
    sessionId,
    version,
    isLatest: standing.isLatest,
    hold: editing.edit !== null || isBusy,
  });
  const { layers, ...output } = useMinutesOutput({ sessionId, version, revision, language, title });

  const reason: LeaveReason | null = isBusy ? "busy" : editing.hasChanges ? "unsaved" : null;
  useLeaveGuard(reason, async (proceed, cancel) => {
    if (!reason || !(await askConsent(reason))) return cancel();
    editing.discard();
    proceed();
  });

  const place = useTranscriptPlace();
  const { show } = place;
  const assistant = useReviewAssistant({ review, evidence, place });
  const selectItem = (item: MinutesItem) => {
    const { document_key, evidence_segment_ids: ids, evidence_quotes } = item;
    show(evidence.select(document_key, ids, evidence_quotes), ids);
  };
  const selectSentence = (id: string) => {
    evidence.look(id);
    show(id);
  };

  const followLink = useEffectEvent(() => {
    const item = minutes.items.find(({ id, document_key }) => [id, document_key].includes(focus.item));
    if (item) {
      selectItem(item);
      // Whoever comes for the item begins there.
      const card = document.querySelector(`[data-item="${CSS.escape(item.document_key)}"]`);
      card?.scrollIntoView({ block: "center" });
    } else if (focus.segment && review.transcript.some(({ id }) => id === focus.segment))
      selectSentence(focus.segment);
  });
  // A link to another item of the same minutes opens no other page.
  // biome-ignore lint/correctness/useExhaustiveDependencies: each link is followed once
  useEffect(() => followLink(), [focus]);

  const save = async (options?: { force: boolean }): Promise<MinutesReview | null> => {
    const hadChanges = editing.hasChanges || options?.force;
    const saved = await editing.save(options);
    if (!saved) return null;
    if (hadChanges && saved.minutes) showSuccess(t("savedVersion", { version: saved.minutes.version }));
    if (hasVersion) router.replace(`/${locale}/meetings/${sessionId}/review`);
    return saved;
  };
  const cancel = () => (editing.hasChanges ? setQuestion("discard") : editing.discard());
  const regenerate = () => {
    if (editing.edit && isApproved) setQuestion("revise");
    else if (editing.hasChanges) setQuestion("discardForRegeneration");
    else {
      editing.discard();
      onRegenerate();
    }
  };
  const answerYes = async () => {
    if (question === "revise") {
      if (await save({ force: true })) onRegenerate();
    } else if (question === "saveRevision") void save();
    else {
      editing.discard();
      if (question === "discardForRegeneration") onRegenerate();
    }
    setQuestion(null);
  };

  return {
    review,
    minutes,
    standing,
    editing,
    approval,
    evidence,
    regenerationLock,
    isApproved,
    isBusy,
    output,
    rating,
    /** The minutes as they are read now: a translation has the same items and evidence. */
    shown: output.translation.shown ? { ...minutes, ...output.translation.shown } : minutes,
    size,
    setSize,
    showSuccess,
    place,
    assistant,
    selectItem,
    selectSentence,
    selectSegments: (ids: readonly string[]) => show(evidence.select(null, ids), ids),
    step: (direction: 1 | -1) => {
      const id = evidence.step(direction);
      show(id);
    },
    beginEditing: editing.begin,
    save,
    saveOnPhone: () => (isApproved && editing.hasChanges ? setQuestion("saveRevision") : void save()),
    cancel,
    rename: props.rename,
    renameUnavailable: editing.hasChanges || isBusy ? t("renameUnavailable") : undefined,
    destinations: {
      onSend: () => setAbsent(sendTo("menu")),
      onShare: () => setAbsent(sharing("share")),
      onRegenerate: regenerate,
    },
    dialogs: (
      <>
        {toast}
        {question && (
          <ReviewQuestion
            question={question}
            approved={isApproved}
            busy={editing.isSaving}
            onYes={() => void answerYes()}
            onNo={() => setQuestion(null)}
          />
        )}
        <ApprovalDialogs
          approval={approval}
          onPreview={output.openPreview}
          onSend={() => setAbsent(sendTo("menu"))}
        />
        {layers}
        {rating.layers}
        {absent && <NotHereYetDialog title={absent} onClose={() => setAbsent(null)} />}
      </>
    ),
  };
}

export type ReviewPageState = ReturnType<typeof useReviewPage>;
