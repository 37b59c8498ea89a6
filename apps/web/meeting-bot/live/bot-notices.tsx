import { useEffect, useEffectEvent, useState } from "react";
import { useSelected } from "../../lib/store";
import { useTranslations } from "../../messages";
import type { useToasts } from "../../recording-parts/controls/use-toasts";
import { LiveNoticeSheet, type SheetNotice } from "../../recording-parts/live-view/live-notice-sheet";
import { NoticeAction } from "../../ui";
import { useGraceNotice } from "../use-grace-notice";
import type { BotViewing } from "./create-bot-viewing";

/** Short breaks mend themselves; from then on the member may want to help. */
const BREAKS_TO_OFFER_HELP = 3;

interface BotNoticesProps {
  viewing: BotViewing;
  toasts: ReturnType<typeof useToasts>;
}

/** What there is to say about the bot and about the way here. */
export function BotNotices({ viewing, toasts }: BotNoticesProps) {
  const t = useTranslations("common.meetingBot.live");
  const bot = useSelected(viewing.state, (state) => state.bot);
  const feed = useSelected(viewing.state, (state) => state.feed);
  const failures = useSelected(viewing.state, (state) => state.failures);
  const grace = useGraceNotice(bot);

  const [wasBroken, setBroken] = useState(false);
  const sayRecovered = useEffectEvent(() => toasts.push(t("reconnected")));
  useEffect(() => {
    if (failures > 0) setBroken(true);
    else if (wasBroken) {
      setBroken(false);
      sayRecovered();
    }
  }, [failures, wasBroken]);

  const connection = (): Pick<SheetNotice, "text" | "actions"> | null => {
    if (failures > 0) {
      const canHelp = failures >= BREAKS_TO_OFFER_HELP;
      return {
        text: t("viewerReconnecting"),
        actions: canHelp && <NoticeAction onClick={viewing.reconnect}>{t("reconnect")}</NoticeAction>,
      };
    }
    return feed === "ok" ? null : { text: t(feed === "failed" ? "unreachable" : "reconnecting") };
  };
  const broken = connection();
  const notices: SheetNotice[] = [];
  if (broken) notices.push({ kind: "connection", tone: "warn", ...broken });
  if (grace) notices.push({ kind: "grace", tone: "warn", text: grace, isUrgent: true });
  return <LiveNoticeSheet notices={notices} toasts={toasts.toasts} onDismiss={toasts.dismiss} />;
}
