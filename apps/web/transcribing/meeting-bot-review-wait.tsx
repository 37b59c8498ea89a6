import { getMeetingBot, type MeetingBot } from "@rurove/api-client/resources/meeting-bots";
import { useEffect } from "react";
import { useLocale } from "use-intl";
import { botPath, inviteAgainPath, reviewPath } from "../lib/paths";
import { useTranslations } from "../messages";
import { AppLink } from "../navigation/app-link";
import { Button, buttonLook, EmptyState, Notice } from "../ui";
import { isBotDone, isInMeeting, wasKeptOut } from "./bot-progress";
import { leadOn } from "./lead-on";
import { TranscriptionSteps } from "./transcription-steps";
import { WhileWaiting } from "./transcription-wait-page";
import { useAwaitedTranscript } from "./use-awaited-transcript";
import { useBotRetry } from "./use-bot-retry";
import { useEstimate } from "./use-estimate";
import { useFollowedAnswer } from "./use-followed-answer";
import { WaitPageFrame, type WaitPageProps } from "./wait-page-frame";

/** What a bot heard is being put together, or couldn't be. */
export function MeetingBotReviewWait(props: WaitPageProps) {
  const { review, sessionId, onReview } = props;
  const t = useTranslations("common.meetingBot");
  const live = useTranslations("common.live");
  const locale = useLocale();
  const { data: bot = null } = useFollowedAnswer(getMeetingBot, isBotDone, sessionId);
  const estimate = useEstimate(bot?.estimate_seconds ?? null);
  useAwaitedTranscript(review, sessionId, onReview);

  const isStillThere = bot !== null && isInMeeting(bot);
  useEffect(() => {
    if (isStillThere) leadOn(reviewPath(locale, sessionId), botPath(locale, sessionId));
  }, [isStillThere, locale, sessionId]);

  if (bot?.state === "failed" || bot?.state === "cancelled") {
    const isKeptOut = wasKeptOut(bot);
    return (
      <WaitPageFrame {...props}>
        <EmptyState
          line={
            <>
              <b className="mb-1 block font-semibold text-ink-900 text-md">
                {t(`states.${isKeptOut ? "notAdmitted" : bot.state}`)}
              </b>
              {bot.state === "failed" && t(isKeptOut ? "notAdmitted" : "failed")}
            </>
          }
          action={<WaysOn sessionId={sessionId} bot={bot} />}
        />
      </WaitPageFrame>
    );
  }
  const isFinalizing = bot?.state === "recording" || bot?.state === "finalizing";
  return (
    <WaitPageFrame {...props}>
      <TranscriptionSteps
        isBelowTitle
        title={t("reviewWait.title")}
        lede={t("reviewWait.body")}
        steps={[
          {
            title: t("title"),
            detail: isFinalizing && t("states.finalizing"),
            state: isFinalizing ? "running" : "done",
          },
          {
            title: live("transcriptTitle"),
            detail: estimate,
            state: isFinalizing ? "waiting" : "running",
          },
        ]}
      >
        <WhileWaiting text={t("reviewWait.keepOpen")} />
      </TranscriptionSteps>
    </WaitPageFrame>
  );
}

function WaysOn({ sessionId, bot }: { sessionId: string; bot: MeetingBot }) {
  const t = useTranslations("common.meetingBot");
  const locale = useLocale();
  const { retry, isBusy, hasFailed } = useBotRetry(sessionId, bot.title);
  return (
    <div className="flex flex-col items-center gap-3">
      {hasFailed && (
        <Notice tone="danger" announce="alert">
          {t("error")}
        </Notice>
      )}
      <div className="flex flex-wrap justify-center gap-2">
        {wasKeptOut(bot) && (
          <AppLink href={inviteAgainPath(locale, sessionId)} {...buttonLook({ variant: "primary" })}>
            {t("inviteAgain")}
          </AppLink>
        )}
        {bot.can_retry && (
          <Button type="button" variant="primary" busy={isBusy} onClick={() => void retry()}>
            {t("retry")}
          </Button>
        )}
        <AppLink href={`/${locale}/meetings`} {...buttonLook({})}>
          {t("back")}
        </AppLink>
      </div>
    </div>
  );
}
