import type { MinutesReview } from "@rurove/api-client/resources/minutes";
import { useLocale } from "use-intl";
import { useTranslations } from "../../messages";
import { AppLink } from "../../navigation/app-link";
import { useMyQuota } from "../../service/usage";
import { Button, buttonLook, EmptyState, PageHeader } from "../../ui";
import { MinutesWaitView } from "./minutes-wait-view";
import { useDrafting } from "./use-drafting";
import { useDraftingTexts } from "./use-drafting-texts";

interface MinutesMissingPageProps {
  review: MinutesReview;
  sessionId: string;
  onReview: (review: MinutesReview) => void;
}

/** There are no minutes, because they could not be made or because it isn't time yet. */
export function MinutesMissingPage({ review, sessionId, onReview }: MinutesMissingPageProps) {
  const { session, generation, transcript } = review;
  const t = useTranslations("common.review");
  const live = useTranslations("common.live");
  const locale = useLocale();
  const texts = useDraftingTexts(useMyQuota());
  const { state, draft } = useDrafting({ sessionId, review, title: session.title, onReview });
  if (state.phase === "waiting") return <MinutesWaitView startedAt={state.startedAt} items={state.items} />;

  const hasFailed = session.status === "failed";
  const reason = state.phase === "failed" ? state.reason : generation.failure_reason;
  const failure = texts.failure(reason, transcript.length > 0);
  const refusal = state.phase === "idle" && state.refusal ? texts.refusal(state.refusal).text : null;
  const line = () => {
    if (!hasFailed) return t(session.status === "recording" ? "recordingNotEnded" : "noMinutesBody");
    return refusal ?? failure.text;
  };
  const canRetry = hasFailed && session.can_decide && failure.canRetry;
  return (
    <div className="max-sm:p-4">
      <PageHeader title={session.title} />
      <EmptyState
        line={
          <>
            <b className="mb-1 block font-semibold text-ink-900 text-md">
              {t(hasFailed ? "generationFailedTitle" : "noMinutesTitle")}
            </b>
            {line()}
          </>
        }
        action={
          <div className="flex flex-col items-center gap-3">
            {hasFailed && !session.can_decide && <p className="text-ink-600">{t("creatorOnlyDecide")}</p>}
            <div className="flex flex-wrap justify-center gap-2">
              {/* With the settings of the last run */}
              {canRetry && (
                <Button type="button" variant="primary" size="lg" onClick={() => void draft({})}>
                  {live("completionRetry")}
                </Button>
              )}
              <AppLink href={`/${locale}/meetings`} {...buttonLook({ size: "lg" })}>
                {live("backToMeetings")}
              </AppLink>
            </div>
          </div>
        }
      />
    </div>
  );
}
