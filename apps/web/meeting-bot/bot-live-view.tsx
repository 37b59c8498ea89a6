import { getMeetingBot, type MeetingBot } from "@rurove/api-client/resources/meeting-bots";
import { useEffect } from "react";
import { useLocale } from "use-intl";
import { botPath, reviewPath } from "../lib/paths";
import { throwNotFound } from "../navigation/signals";
import { changed } from "../service/changed";
import { type LoadedAnswer, useLoadedAnswer } from "../service/loaded-answer";
import { refusalOf } from "../service/refusal";
import { isBotDone, isInMeeting } from "../transcribing/bot-progress";
import { leadOn } from "../transcribing/lead-on";
import { useFollowedAnswer } from "../transcribing/use-followed-answer";
import { BotStatusPage } from "./bot-status-page";
import { BotLivePage } from "./live/bot-live-page";

const HIDDEN = ["notAllowed", "notFound"];

interface BotLiveViewProps {
  sessionId: string;
  loaded: LoadedAnswer<MeetingBot | undefined>;
}

/** A bot in its meeting: whoever invited it sees what is said there, everybody else how far it is. */
export function BotLiveView({ sessionId, loaded }: BotLiveViewProps) {
  const locale = useLocale();
  // Else one page would give way to the other at once, and take the focus with it.
  useLoadedAnswer(loaded);
  const { data: bot, error } = useFollowedAnswer(
    getMeetingBot,
    (bot) => bot.live || isBotDone(bot),
    sessionId,
  );
  // Asking again changes nothing, and the service doesn't say whether there is such a meeting.
  if (HIDDEN.includes(refusalOf(error).kind)) throwNotFound();
  const isLive = bot?.live === true;
  const isOver = isLive && !isInMeeting(bot);
  useEffect(() => {
    if (isOver) leadOn(botPath(locale, sessionId), reviewPath(locale, sessionId));
  }, [isOver, locale, sessionId]);

  if (isOver) return null;
  if (isLive) return <BotLivePage bot={bot} onRefused={() => changed(getMeetingBot, sessionId)} />;
  return <BotStatusPage sessionId={sessionId} bot={bot ?? null} isUnreadable={error !== null} />;
}
