import type { MinutesReview } from "@rurove/api-client/resources/minutes";
import { createContext, type ReactNode, useState } from "react";
import { useLocale } from "use-intl";
import { reviewPath } from "../../lib/paths";
import { useRequiredContext } from "../../lib/use-required-context";
import { useTranslations } from "../../messages";
import { useAppRouter } from "../../navigation/route-context";
import { useAppSearchParams } from "../../navigation/use-location";
import { useSuccess } from "../../ui";
import { useReview } from "../use-review";
import { type ApprovedMeanwhile, ApprovedMeanwhileQuestion } from "./approved-meanwhile-question";
import { type Question, ReviewQuestion } from "./review-question";
import { type ConflictChoice, useConflictChoice } from "./use-conflict-choice";
import { type MinutesEditing, type SaveOptions, useMinutesEditing } from "./use-minutes-editing";
import { useRegenerationLock } from "./use-regeneration-lock";

interface Editing extends Omit<MinutesEditing, "conflict" | "settle" | "leaveConflict"> {
  /** Both texts, while the member chooses between them */
  conflict: ConflictChoice | null;
  /**
   * Saves and says so; with `asks` not before approved minutes may become a draft again. In a conflict it saves what was
   * chosen.
   */
  finish(options?: { asks: boolean }): void;
  /** Asks before it throws away what was typed. From a conflict it leads back to that. */
  cancel(): void;
  /** On to the page on which the minutes are made anew; what was typed is asked about first. */
  regenerate(): void;
  /** Why they can't be made anew; null when they can */
  regenerationLock: string | null;
}

const EditingContext = createContext<Editing | null>(null);
/** The corrections of the minutes, from the first key to the saved version */
export const useEditing = () => useRequiredContext(EditingContext, "the review page");

export function EditingProvider({ children }: { children: ReactNode }) {
  const { review, standing, isApproved, onReview, onRegenerate } = useReview();
  const t = useTranslations("common.review");
  const locale = useLocale();
  const router = useAppRouter();
  const hasVersion = useAppSearchParams().has("version");
  const { showSuccess, toast } = useSuccess();
  const [question, setQuestion] = useState<Question | null>(null);
  const regenerationLock = useRegenerationLock();
  const [approved, setApproved] = useState<ApprovedMeanwhile | null>(null);
  const { conflict, settle, leaveConflict, ...editing } = useMinutesEditing({
    review,
    isLatest: standing.isLatest,
    onReview,
    askToRevise: ({ versions: [latest] }) =>
      new Promise((answer) => {
        const { by_name, version = 0 } = latest ?? {};
        const decide = (agrees: boolean) => {
          setApproved(null);
          answer(agrees);
        };
        setApproved({ name: by_name ?? null, version, answer: decide });
      }),
  });
  const choice = useConflictChoice(conflict);

  const save = async (options?: SaveOptions): Promise<MinutesReview | null> => {
    const hadChanges = editing.hasChanges || options?.force;
    const saved = await editing.save(options);
    if (!saved) return null;
    if (hadChanges && saved.minutes) showSuccess(t("savedVersion", { version: saved.minutes.version }));
    if (hasVersion) router.replace(reviewPath(locale, review.session.id));
    return saved;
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
  return (
    <EditingContext
      value={{
        ...editing,
        conflict: choice,
        regenerationLock,
        finish({ asks } = { asks: false }) {
          if (choice) {
            if (choice.left > 0) return;
            settle(choice.joined);
            void save();
          } else if (asks && isApproved && editing.edit?.revises && editing.hasChanges)
            setQuestion("saveRevision");
          else void save();
        },
        cancel() {
          if (choice) leaveConflict();
          else if (editing.hasChanges) setQuestion("discard");
          else editing.discard();
        },
        regenerate() {
          if (isApproved) setQuestion("revise");
          else if (editing.hasChanges) setQuestion("discardForRegeneration");
          else {
            editing.discard();
            onRegenerate();
          }
        },
      }}
    >
      {children}
      {toast}
      {approved && <ApprovedMeanwhileQuestion {...approved} />}
      {question && (
        <ReviewQuestion
          question={question}
          approved={isApproved}
          busy={editing.isSaving}
          onYes={() => void answerYes()}
          onNo={() => setQuestion(null)}
        />
      )}
    </EditingContext>
  );
}
