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
import { type Question, ReviewQuestion } from "./review-question";
import { type MinutesEditing, useMinutesEditing } from "./use-minutes-editing";
import { useRegenerationLock } from "./use-regeneration-lock";

interface Editing extends MinutesEditing {
  /** Saves and says so; with `asks` not before approved minutes may become a draft again. */
  finish(options?: { asks: boolean }): void;
  /** Asks before it throws away what was typed. */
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
  const { review, minutes, standing, isApproved, onReview, onRegenerate } = useReview();
  const t = useTranslations("common.review");
  const locale = useLocale();
  const router = useAppRouter();
  const hasVersion = useAppSearchParams().has("version");
  const { showSuccess, toast } = useSuccess();
  const [question, setQuestion] = useState<Question | null>(null);
  const regenerationLock = useRegenerationLock();
  const editing = useMinutesEditing({ review, minutes, isLatest: standing.isLatest, onReview });

  const save = async (options?: { force: boolean }): Promise<MinutesReview | null> => {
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
        regenerationLock,
        finish({ asks } = { asks: false }) {
          if (asks && isApproved && editing.hasChanges) setQuestion("saveRevision");
          else void save();
        },
        cancel: () => (editing.hasChanges ? setQuestion("discard") : editing.discard()),
        regenerate() {
          if (editing.edit && isApproved) setQuestion("revise");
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
