import type { MeetingBot } from "@rurove/api-client/resources/meeting-bots";
import { formatClockTime, useDisplayTimeZone } from "../lib/format";
import { useTranslations } from "../messages";
import { isInMeeting } from "../transcribing/bot-progress";

/** The month's minutes are used up, and the bot stays for a last while. */
export function useGraceNotice(bot: MeetingBot | null): string | null {
  const t = useTranslations("common.sttMinutes");
  const zone = useDisplayTimeZone();
  if (!bot?.grace_ends_at || !isInMeeting(bot)) return null;
  const time = formatClockTime(bot.grace_ends_at, zone);
  return t(bot.grace_kind === "bot" ? "botGraceActive" : "graceActiveBot", { time });
}
