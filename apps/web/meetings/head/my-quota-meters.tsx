import type { MemberQuota } from "@rurove/api-client/resources/member";
import { clsx } from "clsx";
import type { ReactNode } from "react";
import { useLocale } from "use-intl";
import { formatFloor, formatLongDate, formatNumber } from "../../lib/format";
import { useTranslations } from "../../messages";
import { meetingsLeft } from "../../service/quota-attention";
import { creditsLeft, minutesLeft } from "./quota-left";
import { QuotaMeter } from "./quota-meter";

/** What is left to the member until the next period. */
export function MyQuotaMeters({ quota, compact }: { quota: MemberQuota; compact: boolean }) {
  const seat = useTranslations("orgAdmin.memberSeat.quota");
  const mine = useTranslations("orgAdmin.myQuota");
  const locale = useLocale();
  const minutes = minutesLeft(quota);
  const credits = creditsLeft(quota);
  const meetings = meetingsLeft(credits.left, quota);
  const bold = (chunks: ReactNode) => <b className="font-semibold">{chunks}</b>;

  const resets = quota.period_end && (
    <span className="opacity-70">
      {seat("resets", { date: formatLongDate(quota.period_end, locale, quota.timezone) })}
    </span>
  );
  return (
    <div
      data-help-anchor="usage/line:1"
      className={clsx("flex max-sm:hidden", compact ? "gap-4" : "flex-wrap gap-x-5 3xl:flex-col 3xl:gap-y-2")}
    >
      <QuotaMeter
        label={mine("minutes")}
        tone={minutes.tone}
        percent={minutes.percent}
        compact={compact}
        details={[
          seat.rich("meterMinutes", {
            left: formatFloor(minutes.left, locale),
            quota: formatFloor(quota.stt_quota, locale),
            b: bold,
          }),
          seat("minutesUsedFor"),
          resets,
        ]}
      />
      <QuotaMeter
        label={mine("credits")}
        tone={credits.tone}
        percent={credits.percent}
        compact={compact}
        details={[
          seat.rich("meterCredits", {
            left: formatNumber(credits.left, locale),
            quota: formatNumber(quota.credit_quota, locale),
            b: bold,
          }),
          `${mine("creditsUsedFor")}${meetings ? ` ${mine("meetingsLeft", { count: meetings })}` : ""}`,
          resets,
        ]}
      />
    </div>
  );
}
