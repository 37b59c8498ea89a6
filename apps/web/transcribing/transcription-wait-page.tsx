import { useLocale } from "use-intl";
import { useTranslations } from "../messages";
import { NotificationOffer } from "../minutes/wait/notification-offer";
import { AppLink } from "../navigation/app-link";
import { buttonLook, EmptyState } from "../ui";
import { TranscriptionSteps } from "./transcription-steps";
import { useAwaitedTranscript } from "./use-awaited-transcript";
import { useEstimate } from "./use-estimate";
import { WaitPageFrame, type WaitPageProps } from "./wait-page-frame";

/** A recording that was sent as a file is being transcribed, or couldn't be. */
export function TranscriptionWaitPage(props: WaitPageProps) {
  const { review, sessionId, onReview } = props;
  const t = useTranslations("common.fileImport");
  const live = useTranslations("common.live");
  const locale = useLocale();
  const { status, estimate_seconds } = review.session;
  const estimate = useEstimate(estimate_seconds);
  useAwaitedTranscript(review, sessionId, onReview);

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
