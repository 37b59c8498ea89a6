import type { MemberQuota } from "@rurove/api-client/resources/member";
import { useLocale } from "use-intl";
import { formatFloor, formatNumber } from "../../lib/format";
import { openQuotaSettings } from "../../lib/settings-events";
import { useTranslations } from "../../messages";
import { hasQuotaAttention } from "../../service/quota-attention";
import { remainingAmount } from "../../service/usage";
import { SavedItemsDueCard, useDueItems } from "./saved-items-due-card";

/** Phones start meetings from the navigation; what runs out or is due is said here. */
export function PhoneHead({ quota }: { quota: MemberQuota | null }) {
  const t = useTranslations("common.sessions");
  const seat = useTranslations("orgAdmin.memberSeat.quota");
  const locale = useLocale();
  const dueItems = useDueItems();
  return (
    <div className="flex flex-col gap-3 px-4 pt-1 pb-3 empty:hidden">
      <h1 className="sr-only">{t("home")}</h1>
      {quota && hasQuotaAttention(quota) && (
        <button
          type="button"
          className="min-h-touch text-left font-medium text-warn-700 text-xs underline-offset-3 hover:underline"
          onClick={openQuotaSettings}
        >
          {seat("line", {
            minutes: formatFloor(remainingAmount(quota.stt_used, quota.stt_quota), locale),
            credits: formatNumber(remainingAmount(quota.credit_used, quota.credit_quota), locale),
          })}
        </button>
      )}
      <SavedItemsDueCard entries={dueItems} />
    </div>
  );
}
