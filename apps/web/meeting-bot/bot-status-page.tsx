import type { MeetingBot } from "@rurove/api-client/resources/meeting-bots";
import { useState } from "react";
import { useLocale } from "use-intl";
import { inviteAgainPath, reviewPath } from "../lib/paths";
import { useTranslations } from "../messages";
import { AppLink } from "../navigation/app-link";
import { isBotDone, isInMeeting, wasKeptOut } from "../transcribing/bot-progress";
import { useBotRetry } from "../transcribing/use-bot-retry";
import { Button, buttonLook, Card, Notice, type NoticeTone, StatusDot } from "../ui";
import { LeaveBotDialog } from "./leave-bot-dialog";
import { useGraceNotice } from "./use-grace-notice";

interface BotStatusPageProps {
  sessionId: string;
  /** Null before the first answer */
  bot: MeetingBot | null;
  isUnreadable: boolean;
}

/** How far a bot is, for everybody who may open its meeting. */
export function BotStatusPage({ sessionId, bot, isUnreadable }: BotStatusPageProps) {
  const t = useTranslations("common.meetingBot");
  const locale = useLocale();
  const [isLeaving, setLeaving] = useState(false);
  const { retry, isBusy: isRetrying, hasFailed } = useBotRetry(sessionId, bot?.title ?? "");
  const notices = useBotNotices(bot, isUnreadable || hasFailed);
  const heading = () => {
    if (!bot) return t("loading");
    if (wasKeptOut(bot)) return t("states.notAdmitted");
    const isMixed = bot.state === "processing" && bot.capture_mode === "mixed";
    return t(`states.${isMixed ? "processingMixed" : bot.state}`);
  };

  const mayHaveWords = bot && bot.state !== "cancelled" && !wasKeptOut(bot);

  return (
    <div className="grid justify-items-center p-4">
      <Card className="mt-[7vh] w-full max-w-160 px-8 pt-7 pb-6 max-sm:mt-2 max-sm:px-4">
        <p className="flex items-center gap-2 text-ink-600 text-xs">
          {t("title")}
          {bot?.state === "recording" && <StatusDot tone="recording" />}
        </p>
        <h1 aria-live="polite" className="phrase font-semibold text-lg">
          {heading()}
        </h1>
        <div className="phrase mt-4 flex flex-col gap-3 text-ink-700">
          {notices.map(({ text, tone }) => (
            <Notice key={text} tone={tone} announce="status">
              {text}
            </Notice>
          ))}
          {bot && isInMeeting(bot) && <p>{t("background")}</p>}
          {mayHaveWords && <p>{t(bot.capture_mode === "mixed" ? "qualityMixed" : "quality")}</p>}
        </div>
        <div className="mt-6 flex flex-wrap items-center gap-2">
          {bot?.state === "ready" && (
            <AppLink href={reviewPath(locale, sessionId)} {...buttonLook({ variant: "primary" })}>
              {t("review")}
            </AppLink>
          )}
          {bot && wasKeptOut(bot) && (
            <AppLink href={inviteAgainPath(locale, sessionId)} {...buttonLook({ variant: "primary" })}>
              {t("inviteAgain")}
            </AppLink>
          )}
          {bot?.can_retry && (
            <Button type="button" busy={isRetrying} onClick={() => void retry()}>
              {t("retry")}
            </Button>
          )}
          {bot && bot.state !== "processing" && !isBotDone(bot) && (
            <Button type="button" disabled={bot.stop_requested} onClick={() => setLeaving(true)}>
              {t("stop")}
            </Button>
          )}
          <AppLink href={`/${locale}/meetings`} className="ml-auto text-link">
            {t("back")}
          </AppLink>
        </div>
      </Card>
      {isLeaving && (
        <LeaveBotDialog
          sessionId={sessionId}
          meetingTitle={bot?.title ?? ""}
          onClose={() => setLeaving(false)}
          onLeft={() => setLeaving(false)}
        />
      )}
    </div>
  );
}

const GRACE_ENDS: readonly unknown[] = ["stt_quota_grace_ended", "bot_quota_grace_ended"];

function useBotNotices(bot: MeetingBot | null, hasFailed: boolean): { text: string; tone: NoticeTone }[] {
  const t = useTranslations("common.meetingBot");
  const graceNotice = useGraceNotice(bot);
  const minutes = useTranslations("common.sttMinutes");
  const stopNotice = () => {
    if (!bot?.stop_reason) return null;
    if (GRACE_ENDS.includes(bot.stop_reason)) return minutes("graceEndedBot");
    if (bot.stop_reason === "bot_minutes_exhausted") return minutes("botExhausted");
    return bot.state === "ready" ? t("interrupted") : null;
  };
  const isStopping = bot?.stop_requested && !isBotDone(bot);
  const notices: [text: string | null | undefined | false, tone: NoticeTone][] = [
    [(hasFailed || (bot?.error_code && bot.state !== "failed")) && t("error"), "danger"],
    [graceNotice, "warn"],
    [isStopping && t("stopping"), "info"],
    [stopNotice(), "warn"],
    [bot?.state === "failed" && t(wasKeptOut(bot) ? "notAdmitted" : "failed"), "danger"],
  ];
  return notices.flatMap(([text, tone]) => (text ? [{ text, tone }] : []));
}
