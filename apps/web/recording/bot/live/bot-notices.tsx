import { type ReactNode, useEffect, useEffectEvent, useState } from "react";
import { useSelected } from "../../../lib/store";
import { useTranslations } from "../../../messages";
import { Notice, NoticeAction, type NoticeTone } from "../../../ui";
import { ToastStack } from "../../controls/toast-stack";
import type { useToasts } from "../../controls/use-toasts";
import { useGraceNotice } from "../use-grace-notice";
import type { BotViewing } from "./create-bot-viewing";

/** Short breaks mend themselves; from then on the member may want to help. */
const BREAKS_TO_OFFER_HELP = 3;

interface BotNoticesProps {
  viewing: BotViewing;
  toasts: ReturnType<typeof useToasts>;
}

/** What there is to say about the bot and about the way here, over the older words. */
export function BotNotices({ viewing, toasts }: BotNoticesProps) {
  const live = useTranslations("common.live");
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

  const connection = (): { text: string; tone: NoticeTone; action?: ReactNode } | null => {
    if (failures > 0) {
      const canHelp = failures >= BREAKS_TO_OFFER_HELP;
      return {
        text: t("viewerReconnecting"),
        tone: "warn",
        action: canHelp && <NoticeAction onClick={viewing.reconnect}>{t("reconnect")}</NoticeAction>,
      };
    }
    if (feed === "ok") return null;
    return { text: t(feed === "failed" ? "unreachable" : "reconnecting"), tone: "warn" };
  };
  const broken = connection();
  const isEmpty = !broken && !grace && toasts.toasts.length === 0;
  return (
    <div
      data-empty={isEmpty || undefined}
      className="pointer-events-none z-2 col-start-1 row-start-1 mx-auto grid w-full max-w-4xl content-start justify-items-center gap-2 self-start from-[calc(100%-28px)] from-canvas to-transparent px-22 pt-2 pb-7 not-data-empty:bg-linear-to-b *:pointer-events-auto max-md:px-4"
    >
      {/* Always there: what appears in it is read out. */}
      <div
        aria-live="polite"
        className="w-full overflow-hidden rounded-float bg-surface shadow-pop *:rounded-none empty:shadow-none"
      >
        {broken && (
          <Notice tone={broken.tone} layout="row" actions={broken.action}>
            {broken.text}
          </Notice>
        )}
        {grace && (
          <Notice tone="warn" layout="row">
            {grace}
          </Notice>
        )}
      </div>
      <ToastStack inline toasts={toasts.toasts} onDismiss={toasts.dismiss} dismissLabel={live("dismiss")} />
    </div>
  );
}
