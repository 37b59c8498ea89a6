import { getMinutesReview } from "@rurove/api-client/resources/minutes";
import { useEffect, useEffectEvent } from "react";
import { useLocale } from "use-intl";
import { notifyWhenHidden } from "../desktop/notifications";
import { useTranslations } from "../messages";
import { NotificationOffer } from "../minutes/wait/notification-offer";
import { AppLink } from "../navigation/app-link";
import { buttonLook, EmptyState } from "../ui";
import { TranscriptionSteps } from "./transcription-steps";
import { useEstimate } from "./use-estimate";
import { useFollowedAnswer } from "./use-followed-answer";
import { WaitPageFrame, type WaitPageProps } from "./wait-page-frame";

/** A recording that was sent as a file is being transcribed, or couldn't be. */
export function TranscriptionWaitPage(props: WaitPageProps) {
  const { review, sessionId, onReview } = props;
  const t = useTranslations("common.fileImport");
  const live = useTranslations("common.live");
  const locale = useLocale();
  const { status } = review.session;
  const { data } = useFollowedAnswer(
    status === "transcribing" ? getMinutesReview : null,
    (answer) => answer.session.status !== status,
    sessionId,
  );
  const latest = data ?? review;
  const estimate = useEstimate(latest.session.estimate_seconds);

  const arrived = latest.session.status === status ? null : latest;
  const handOn = useEffectEvent(() => {
    if (!arrived) return;
    // Nobody is called back for a transcript that isn't there.
    if (arrived.session.status !== "failed") {
      const { title } = arrived.session;
      notifyWhenHidden({ tabTitle: t("readyTab"), title: t("readyTitle"), body: title });
    }
    onReview(arrived);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each meeting that arrives
  useEffect(() => handOn(), [arrived]);

  if (status === "failed") {
    return (
      <WaitPageFrame {...props}>
        <EmptyState
          line={
            <>
              <b className="mb-1 block font-semibold text-ink-900 text-md">{t("transcriptionFailedTitle")}</b>
              {t("transcriptionFailedBody")}
            </>
          }
          action={
            <AppLink href={`/${locale}/meetings`} {...buttonLook({})}>
              {t("back")}
            </AppLink>
          }
        />
      </WaitPageFrame>
    );
  }
  return (
    <WaitPageFrame {...props}>
      <TranscriptionSteps
        isBelowTitle
        title={t("processingTitle")}
        lede={t("audioProgress")}
        steps={[
          { title: t("audioFile"), state: "done" },
          { title: live("transcriptTitle"), detail: estimate, state: "running" },
        ]}
      >
        <WhileWaiting text={t("transcribingKeepOpen")} />
      </TranscriptionSteps>
    </WaitPageFrame>
  );
}

/** Nobody has to stay. */
export const WhileWaiting = ({ text }: { text: string }) => (
  <div className="flex flex-col items-start gap-3 border-ink-200 border-t pt-4 text-ink-600">
    <p className="phrase">{text}</p>
    <NotificationOffer />
  </div>
);
