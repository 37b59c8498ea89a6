import type { Amount, MemberQuota } from "@rurove/api-client/resources/member";
import type { ReactNode } from "react";
import { useLocale } from "use-intl";
import { formatCeil, formatFloor, formatLongDate, formatNumber, roundDown } from "../../lib/format";
import { useTranslations } from "../../messages";
import { creditNoticeLevel, meetingsLeft } from "../../service/quota-attention";
import { remainingAmount } from "../../service/usage";
import { Badge } from "../../ui";
import { UsageMeter } from "./usage-meter";

/** What is left is the figure and the bar; what was used stands beside it. */
export function UsageCards({ quota }: { quota: MemberQuota }) {
  const t = useTranslations("orgAdmin.memberSeat.quota");
  const locale = useLocale();
  const { bot_used = 0, bot_quota = 0, period_end, timezone } = quota;
  const resetDate = period_end && formatLongDate(period_end, locale, timezone);
  return (
    <div className="grid gap-3 sm:grid-cols-2">
      <MinutesCard title={t("minutesLabel")} what="minutes" used={quota.stt_used} quota={quota.stt_quota} />
      <CreditsCard quota={quota} resetDate={resetDate} />
      {(Number(bot_quota) > 0 || Number(bot_used) > 0) && (
        <MinutesCard title={t("botLabel")} what="bot" used={bot_used} quota={bot_quota} />
      )}
      {resetDate && <p className="num text-ink-600 sm:col-span-full">{t("resets", { date: resetDate })}</p>}
    </div>
  );
}

interface MinutesCardProps {
  title: string;
  what: "minutes" | "bot";
  used: Amount;
  quota: Amount;
}

function MinutesCard({ title, what, used, quota }: MinutesCardProps) {
  const t = useTranslations("orgAdmin");
  const locale = useLocale();
  const amounts = { used: formatCeil(used, locale), quota: formatFloor(quota, locale) };
  return (
    <UsageCard
      title={title}
      left={formatFloor(remainingAmount(used, quota), locale)}
      unit={t("memberSeat.quota.minutesUnit")}
    >
      <UsageMeter
        label={t(`myQuota.${what}`)}
        used={used}
        quota={quota}
        text={t("myQuota.minutesValue", amounts)}
      />
      {what === "bot" && <Note>{t("myQuota.botUsedFor")}</Note>}
    </UsageCard>
  );
}

interface CreditsCardProps {
  quota: MemberQuota;
  resetDate: string | null;
}

function CreditsCard({ quota, resetDate }: CreditsCardProps) {
  const t = useTranslations("orgAdmin.myQuota");
  const titles = useTranslations("orgAdmin.memberSeat.quota");
  const locale = useLocale();
  const { credit_used, credit_quota, credits_left } = quota;
  const level = creditNoticeLevel(quota);
  const left = credits_left ?? roundDown(remainingAmount(credit_used, credit_quota));
  const count = meetingsLeft(left, quota);
  const amounts = { used: formatNumber(credit_used, locale), quota: formatNumber(credit_quota, locale) };
  const outlook =
    level === "credit_out"
      ? resetDate && t("creditsOutLine", { date: resetDate })
      : count !== null && t("meetingsLeft", { count });
  return (
    <UsageCard
      title={titles("creditsLabel")}
      badge={
        level && (
          <Badge tone={level === "credit_out" ? "danger" : "warn"}>
            {t(level === "credit_out" ? "creditsOut" : "creditsLow")}
          </Badge>
        )
      }
      left={formatNumber(left, locale)}
      unit={t("creditsOf", amounts)}
    >
      <UsageMeter
        label={t("credits")}
        used={credit_used}
        quota={credit_quota}
        text={t("creditsValue", amounts)}
      />
      {outlook && <p className="phrase num mt-2.5">{outlook}</p>}
      <Note>{t("creditsUsedFor")}</Note>
    </UsageCard>
  );
}

interface UsageCardProps {
  title: string;
  badge?: ReactNode;
  left: string;
  unit: string;
  children: ReactNode;
}

const UsageCard = ({ title, badge, left, unit, children }: UsageCardProps) => (
  <article className="flex flex-col rounded-card border border-ink-200 px-4 py-3.5">
    <h4 className="flex min-h-5.5 items-center justify-between gap-2 text-ink-600">
      {title}
      {badge}
    </h4>
    <p className="num mt-0.5 mb-2.5 text-ink-600">
      <b className="mr-1 font-semibold text-ink-900 text-xl">{left}</b>
      {unit}
    </p>
    {children}
  </article>
);

const Note = ({ children }: { children: ReactNode }) => (
  <p className="phrase mt-1 text-ink-600 text-xs">{children}</p>
);
