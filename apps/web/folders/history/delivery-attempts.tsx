import type { ConnectorHistoryEntry } from "@rurove/api-client/resources/connectors";
import { useFailureReason } from "../../connectors/use-failure-reason";
import { useSendTime } from "../../connectors/use-send-time";
import { useTranslations } from "../../messages";
import { DeliveredLink } from "./delivered-link";
import { SendStateBadge } from "./send-state-badge";

/** Every attempt of a delivery, the oldest first. */
export function DeliveryAttempts({ entry }: { entry: ConnectorHistoryEntry }) {
  const { provider, receipts, idempotency_key } = entry;
  const t = useTranslations("connectors");
  const reasonOf = useFailureReason();
  const sendTime = useSendTime();
  return (
    <div className="text-xs">
      <h3 className="mb-2 font-semibold">{t("attempts")}</h3>
      {receipts.length === 0 && <p className="pb-2 text-ink-600">{t("noAttempts")}</p>}
      <ol>
        {receipts.map((receipt) => (
          <li
            key={receipt.id}
            className="flex flex-wrap items-baseline gap-x-3 gap-y-1 border-ink-200 border-t py-2"
          >
            <span className="min-w-16">
              <SendStateBadge state={receipt.result} />
            </span>
            <span className="num min-w-38">{sendTime(receipt.at)}</span>
            <span className="wrap-anywhere min-w-0 sm:flex-1 max-sm:order-last max-sm:w-full">
              {reasonOf(provider, receipt.detail) ?? receipt.detail}
              <span className="num wrap-anywhere mt-0.5 block text-xs empty:hidden">
                <DeliveredLink entry={entry} receipt={receipt} />
              </span>
            </span>
            <span className="text-ink-600">
              {t("approver")}: {receipt.approved_by?.display_name ?? t("unknownApprover")}
            </span>
          </li>
        ))}
      </ol>
      <p className="phrase border-ink-200 border-t pt-2.5 text-ink-600">
        {t("identity")}: <span className="mono break-all">{idempotency_key}</span>
        <br />
        {t("identityHelp")}
      </p>
    </div>
  );
}
