import type { MinutesReview } from "@rurove/api-client/resources/minutes";
import { useTranslations } from "../../messages";
import { Button } from "../../ui";
import { MinutesWaitView } from "./minutes-wait-view";
import type { Drafting } from "./use-drafting";
import type { useDraftingTexts } from "./use-drafting-texts";

interface DraftingSheetProps {
  drafting: Drafting;
  review: MinutesReview | null;
  texts: ReturnType<typeof useDraftingTexts>;
  /** Otherwise the page has found it under way, or failed. */
  isOrderedHere: boolean;
  onRetry: () => void;
  /** To the minutes that are there already */
  onBack?: () => void;
}

/** A drafting under way, or one that came to nothing. */
export function DraftingSheet(props: DraftingSheetProps) {
  const { drafting, review, texts, isOrderedHere, onRetry, onBack } = props;
  const t = useTranslations("common.review");
  const { state } = drafting;
  if (state.phase === "waiting") {
    return (
      <MinutesWaitView
        {...state}
        extraAction={
          !isOrderedHere && (
            <Button
              type="button"
              className="max-sm:min-h-touch max-sm:w-full"
              onClick={() => void drafting.follow()}
            >
              {t("refreshStatus")}
            </Button>
          )
        }
      />
    );
  }
  const failure = texts.failure(
    state.phase === "failed" ? state.reason : null,
    review?.transcript.length !== 0,
  );
  const mayDecide = review?.session.can_decide !== false;
  // Minutes that somebody else wanted anew are ordered from the draft, with its questions.
  const canRetry = failure.canRetry && mayDecide && (isOrderedHere || !onBack);
  return (
    <MinutesWaitView
      startedAt={0}
      failure={failure.text}
      onRetry={canRetry ? onRetry : undefined}
      retryLabel={onBack && t("regenerate.submit")}
      extraAction={
        onBack ? (
          <Button type="button" onClick={onBack}>
            {t("regenerate.backToDraft")}
          </Button>
        ) : (
          !mayDecide && <p className="phrase text-ink-600">{t("creatorOnlyDecide")}</p>
        )
      }
    />
  );
}
