import type { MemberQuota } from "@rurove/api-client/resources/member";
import { openQuotaSettings } from "../../lib/settings-events";
import { useTranslations } from "../../messages";
import { WhatIsLeft } from "../../minutes/quota/quota-line";
import { useDueItems } from "../../saved-items/use-due-items";
import { hasQuotaAttention } from "../../service/quota-attention";
import { SavedItemsDueCard } from "./saved-items-due-card";

/** Phones start meetings from the navigation; what runs out or is due is said here. */
export function PhoneHead({ quota }: { quota: MemberQuota | null }) {
  const t = useTranslations("common.sessions");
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
          <WhatIsLeft quota={quota} />
        </button>
      )}
      <SavedItemsDueCard entries={dueItems} />
    </div>
  );
}
