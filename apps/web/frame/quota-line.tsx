import { apiBaseUrl } from "@rurove/api-client/create-client";
import { getMyQuota, type MemberQuota } from "@rurove/api-client/resources/member";
import { useEffect, useState } from "react";
import { useLocale } from "use-intl";
import { formatFloor, formatNumber } from "../lib/format";
import type { AppLocale } from "../lib/locales";
import { useTranslations } from "../messages";
import { getApiClient } from "../service/registry";
import { remainingAmount } from "../service/usage";

/** What is left to the member this month, in one line. */
export function QuotaLine() {
  const t = useTranslations("orgAdmin.memberSeat.quota");
  const locale = useLocale() as AppLocale;
  const [quota, setQuota] = useState<MemberQuota | "loading" | null>("loading");
  useEffect(() => {
    getMyQuota(getApiClient({ baseUrl: apiBaseUrl() })).then(setQuota, () => setQuota(null));
  }, []);

  // The line keeps its height while it loads.
  if (quota === "loading") return "\u00a0";
  if (!quota?.has_seat) return null;
  return t("line", {
    minutes: formatFloor(remainingAmount(quota.stt_used, quota.stt_quota), locale),
    credits: formatNumber(remainingAmount(quota.credit_used, quota.credit_quota), locale),
  });
}
