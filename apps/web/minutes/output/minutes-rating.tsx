import {
  feedbackFieldsNeedingComment,
  getMinutesFeedback,
  minutesFeedbackProblem,
  type RatedField,
  type MinutesRating as Rating,
  sendMinutesFeedback,
  snoozeMinutesFeedback,
} from "@rurove/api-client/resources/minutes-feedback";
import { useEffect, useRef, useState } from "react";
import { StarToggleIcon } from "../../icons";
import { useIsHere } from "../../lib/use-is-here";
import { useIsPhone } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { wordsNow } from "../../saving/change-texts";
import { sendChange } from "../../saving/send-change";
import { useAnswer } from "../../service/use-answer";
import { BottomSheet, Button, DialogActions, Modal, TextArea, usePageCovered, useSuccess } from "../../ui";
import { fieldsNeedingComment, isEmptyRating } from "./rating-rules";

const FIELDS = [
  { field: "transcript", label: "criterionAccuracy" },
  { field: "minutes", label: "criterionCompleteness" },
  { field: "ux", label: "criterionUx" },
] as const satisfies readonly { field: RatedField; label: string }[];
const STARS = [1, 2, 3, 4, 5];

interface RatingOptions {
  sessionId: string;
  meetingTitle: string;
  version: number;
  /** Older versions are no longer asked about. */
  isLatest: boolean;
  /** Something else has the member's attention. */
  hold: boolean;
}

/** Asks once how the minutes were; afterwards `open` does, where there is something to rate. */
export function useMinutesRating({ sessionId, meetingTitle, version, isLatest, hold }: RatingOptions) {
  const t = useTranslations("common.review.feedback");
  const { data: feedback } = useAnswer(isLatest ? getMinutesFeedback : null, sessionId, version);
  const of = `${sessionId}:${version}`;
  const isHere = useIsHere();
  const [askedFor, setAskedFor] = useState<string | null>(null);
  const [sentFor, setSentFor] = useState<string | null>(null);
  const [isOpen, setOpen] = useState(false);
  // What was typed stays while the page is open.
  const [typed, setTyped] = useState<{ of: string; rating: Rating } | null>(null);
  const { showSuccess, toast } = useSuccess();

  const isDue = feedback?.due === true;
  const wasSent = feedback?.submitted === true || sentFor === of;
  const isCovered = usePageCovered();
  if (isDue && askedFor !== of && !hold && !isCovered) {
    setAskedFor(of);
    setOpen(true);
  }

  const change = {
    of: `rating ${of}`,
    texts: () => ({ failed: wordsNow("common.review")("ratingLeft", { title: meetingTitle }) }),
    ifLost: "again",
  } as const;
  const later = () => {
    setOpen(false);
    if (isDue && !wasSent)
      void sendChange(
        { ...change, send: (client) => snoozeMinutesFeedback(client, sessionId, version) },
        // Otherwise he is asked once more.
        () => true,
      ).catch(() => {});
  };
  const stored = feedback && { scores: feedback.scores, comments: feedback.comments, other: feedback.other };
  const rating = typed?.of === of ? typed.rating : stored;
  return {
    open: isDue || wasSent ? () => setOpen(true) : null,
    layers: (
      <>
        {isOpen && rating && (
          <RatingDialog
            rating={rating}
            onChange={(next) => setTyped({ of, rating: next })}
            wasSent={wasSent}
            send={() =>
              sendChange(
                { ...change, send: (client) => sendMinutesFeedback(client, sessionId, version, rating) },
                isHere,
              )
            }
            onSent={() => {
              setSentFor(of);
              setOpen(false);
              showSuccess(t("thanks"));
            }}
            onLater={later}
          />
        )}
        {toast}
      </>
    ),
  };
}

/** Waits in a corner of the minutes. */
export function RatingButton({ onClick }: { onClick: () => void }) {
  const t = useTranslations("common.review.feedback");
  return (
    <Button type="button" size="sm" className="shadow-pop" onClick={onClick}>
      <StarToggleIcon />
      {t("bubble")}
    </Button>
  );
}

interface RatingDialogProps {
  rating: Rating;
  onChange: (rating: Rating) => void;
  wasSent: boolean;
  send: () => Promise<void>;
  onSent: () => void;
  onLater: () => void;
}

function RatingDialog({ rating, onChange, wasSent, send, onSent, onLater }: RatingDialogProps) {
  const { scores, comments, other } = rating;
  const t = useTranslations("common.review.feedback");
  const isPhone = useIsPhone();
  const [isBusy, setBusy] = useState(false);
  const [problem, setProblem] = useState<"noScore" | "submitFailed" | null>(null);
  const [missing, setMissing] = useState<readonly RatedField[]>([]);
  const form = useRef<HTMLDivElement>(null);
  // What the member types next is the reason that is missing.
  useEffect(() => {
    if (missing.length > 0) form.current?.querySelector<HTMLElement>("[aria-invalid]")?.focus();
  }, [missing]);

  const submit = async () => {
    const needed = fieldsNeedingComment(rating);
    setMissing(needed);
    setProblem(isEmptyRating(rating) ? "noScore" : null);
    if (needed.length > 0 || isEmptyRating(rating)) return;
    setBusy(true);
    try {
      await send();
      onSent();
    } catch (error) {
      const refused = minutesFeedbackProblem(error);
      setMissing(feedbackFieldsNeedingComment(error));
      if (refused !== "comment_required") setProblem(refused ? "noScore" : "submitFailed");
      setBusy(false);
    }
  };
  const setScore = (field: RatedField, score: number) =>
    onChange({ ...rating, scores: { ...scores, [field]: scores[field] === score ? null : score } });
  const asked = fieldsNeedingComment({ ...rating, comments: {} });
  const Surface = isPhone ? BottomSheet : Modal;
  return (
    <Surface
      title={t("title")}
      closeLabel={t(wasSent ? "close" : "closeLater")}
      busy={isBusy}
      onClose={onLater}
      footer={
        <DialogActions
          cancelLabel={t("later")}
          onCancel={onLater}
          confirmLabel={t("submit")}
          onConfirm={() => void submit()}
          busy={isBusy}
          busyLabel={t("submitting")}
          fill={isPhone}
        />
      }
    >
      <p className="phrase text-ink-600">{t(wasSent ? "submittedNote" : "subtitle")}</p>
      <div ref={form} className="mt-4 grid gap-x-5 gap-y-3 sm:grid-cols-[11.5rem_minmax(0,1fr)]">
        {FIELDS.map(({ field, label }) => {
          const needsReason = asked.includes(field);
          const isMissing = missing.includes(field) && !comments[field]?.trim();
          return [
            <fieldset key={field} className="min-w-0">
              <legend className="font-semibold">
                {t(label)}
                {needsReason && (
                  <span className="ml-2 font-normal text-warn-700 text-xs">{t("reasonTag")}</span>
                )}
              </legend>
              <div className="-ml-1.5 flex">
                {STARS.map((count) => {
                  const isLit = count <= (scores[field] ?? 0);
                  return (
                    <button
                      key={count}
                      type="button"
                      aria-label={t("star", { count })}
                      aria-pressed={scores[field] === count}
                      className={`grid size-8 place-items-center rounded-tag hover:bg-ink-100 max-sm:size-touch ${isLit ? "text-warn-500" : "text-ink-400"}`}
                      onClick={() => setScore(field, count)}
                    >
                      <StarToggleIcon size={20} filled={isLit} />
                    </button>
                  );
                })}
              </div>
            </fieldset>,
            <div key={`${field}-comment`}>
              <TextArea
                rows={2}
                aria-label={t("commentLabel", { criterion: t(label) })}
                aria-invalid={isMissing || undefined}
                placeholder={t(needsReason ? "reasonPlaceholder" : "commentPlaceholder")}
                value={comments[field] ?? ""}
                onChange={(event) =>
                  onChange({ ...rating, comments: { ...comments, [field]: event.target.value } })
                }
              />
              {isMissing && (
                <p role="alert" className="phrase mt-1 text-danger-600 text-xs">
                  {t("reasonRequired")}
                </p>
              )}
            </div>,
          ];
        })}
        <span className="font-semibold">{t("otherLabel")}</span>
        <TextArea
          rows={2}
          aria-label={t("otherLabel")}
          placeholder={t("otherPlaceholder")}
          value={other}
          onChange={(event) => onChange({ ...rating, other: event.target.value })}
        />
      </div>
      {problem && (
        <p role="alert" className="phrase mt-3 text-danger-600">
          {t(problem)}
        </p>
      )}
    </Surface>
  );
}
