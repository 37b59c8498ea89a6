import type { ConnectorHistoryEntry } from "@rurove/api-client/resources/connectors";
import { clsx } from "clsx";
import { useLocale } from "use-intl";
import { connectorProviderLabels } from "../../connectors/connector-providers";
import { useSendTime } from "../../connectors/use-send-time";
import { ChevronRightIcon } from "../../icons";
import { reviewPath } from "../../lib/paths";
import { useTranslations } from "../../messages";
import { AppLink } from "../../navigation/app-link";
import { Button } from "../../ui";
import { DeliveredLink } from "./delivered-link";
import { DeliveryAttempts } from "./delivery-attempts";
import { deliveryTitle } from "./delivery-title";
import { SendStateBadge } from "./send-state-badge";

interface DeliveryRowProps {
  entry: ConnectorHistoryEntry;
  isOpen: boolean;
  onToggle: () => void;
  /** One at a time is tried again */
  retrying: string | null;
  onRetry: () => void;
}

const cell = "min-w-0 px-3 py-2.5 align-top max-sm:block max-sm:p-0";
const small = "mt-0.5 block text-ink-600 text-xs";

/** One delivery; its title opens all attempts. */
export function DeliveryRow({ entry, isOpen, onToggle, retrying, onRetry }: DeliveryRowProps) {
  const t = useTranslations("connectors");
  const locale = useLocale();
  const sendTime = useSendTime();
  const latest = entry.receipts.at(-1);
  const attemptsId = `receipts-${entry.outbox_id}`;
  const ground = clsx("border-ink-200 border-t [tbody>&:first-child]:border-t-0", isOpen && "bg-ink-50");
  const title = deliveryTitle(entry, t);
  return (
    <>
      <tr
        className={clsx(
          ground,
          "max-sm:grid max-sm:grid-cols-[minmax(0,1fr)_auto] max-sm:gap-x-3 max-sm:gap-y-2 max-sm:px-4 max-sm:py-3",
        )}
      >
        <td className={clsx(cell, "max-sm:col-span-2 sm:pl-6")}>
          <button
            type="button"
            id={`item-${entry.outbox_id}`}
            data-delivery={entry.outbox_id}
            aria-expanded={isOpen}
            aria-controls={isOpen ? attemptsId : undefined}
            onClick={onToggle}
            className="flex w-full items-start gap-2 text-left font-medium underline-offset-3 hover:underline max-sm:min-h-touch max-sm:items-center"
          >
            <ChevronRightIcon
              className={clsx("mt-0.5 flex-none text-ink-400 max-sm:mt-0", isOpen && "rotate-90")}
            />
            <span dir="auto" className="wrap-anywhere min-w-0">
              {title}
            </span>
          </button>
          {entry.session && (
            <AppLink
              href={reviewPath(locale, entry.session.id)}
              className="mt-0.5 ml-6 inline-flex text-ink-600 text-xs hover:underline max-sm:min-h-touch"
            >
              <bdi className="wrap-anywhere">{entry.session.title}</bdi>
            </AppLink>
          )}
        </td>
        <td className={cell}>
          <span className="font-medium">{connectorProviderLabels[entry.provider] ?? t("otherTool")}</span>
          <span className={clsx(small, "wrap-anywhere")}>{entry.target_label}</span>
          <span className="num wrap-anywhere mt-0.5 block text-xs empty:hidden">
            {latest && <DeliveredLink entry={entry} receipt={latest} />}
          </span>
        </td>
        <td className={clsx(cell, "max-sm:text-right")}>
          <SendStateBadge state={entry.state} />
          <span className={clsx(small, "num")}>{sendTime(latest?.at ?? entry.created_at)}</span>
        </td>
        <td
          className={clsx(
            cell,
            "text-right max-sm:col-span-2 max-sm:flex max-sm:flex-row-reverse max-sm:items-center max-sm:justify-between sm:pr-6",
          )}
        >
          {entry.can_retry && (
            <Button
              type="button"
              size="sm"
              className="max-sm:min-h-touch"
              busy={retrying !== null}
              onClick={onRetry}
            >
              {t(retrying === entry.outbox_id ? "retrying" : "retry")}
            </Button>
          )}
          <span className={clsx(small, "num")}>{t("attemptCount", { count: entry.receipts.length })}</span>
        </td>
      </tr>
      {isOpen && (
        <tr className="bg-ink-50 max-sm:block">
          <td id={attemptsId} colSpan={4} className="px-4 pt-1 pb-4 text-left max-sm:block sm:pr-6 sm:pl-12">
            <DeliveryAttempts entry={entry} />
          </td>
        </tr>
      )}
    </>
  );
}
