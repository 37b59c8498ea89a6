import type { ConnectorHistoryEntry } from "@rurove/api-client/resources/connectors";
import { useEffect, useRef, useState } from "react";
import { useSelected } from "../../lib/store";
import { useTranslations } from "../../messages";
import { ScrollRegion } from "../../ui";
import type { SendHistory } from "./create-send-history";
import { DeliveryRow } from "./delivery-row";

interface DeliveryTableProps {
  entries: readonly ConnectorHistoryEntry[];
  history: SendHistory;
}

const HEAD = "h-9 border-ink-200 border-b px-3 text-left font-normal text-ink-600 text-xs";

export function DeliveryTable({ entries, history }: DeliveryTableProps) {
  const t = useTranslations("connectors");
  const { retrying, retried } = useSelected(history, (state) => state);
  const [open, setOpen] = useState<ReadonlySet<string>>(new Set());
  const table = useRef<HTMLTableElement>(null);

  // How it went stands in the attempts: they open, and whoever uses the keyboard is there.
  useEffect(() => {
    if (!retried) return;
    setOpen((now) => new Set([...now, retried.id]));
    table.current?.querySelector<HTMLElement>(`[data-delivery="${CSS.escape(retried.id)}"]`)?.focus();
  }, [retried]);

  const toggle = (id: string) =>
    setOpen((now) => new Set(now.has(id) ? [...now].filter((other) => other !== id) : [...now, id]));
  return (
    <ScrollRegion label={t("historyTable")}>
      <table ref={table} className="w-full border-collapse max-sm:block sm:min-w-160 sm:table-fixed">
        <thead className="max-sm:sr-only">
          <tr>
            <th scope="col" className={`${HEAD} sm:pl-6`}>
              {t("item")}
            </th>
            <th scope="col" className={`${HEAD} sm:w-[24%]`}>
              {t("destination")}
            </th>
            <th scope="col" className={`${HEAD} sm:w-[19%]`}>
              {t("resultDate")}
            </th>
            <th scope="col" className={`${HEAD} text-right sm:w-[13%] sm:pr-6`}>
              {t("actions")}
            </th>
          </tr>
        </thead>
        <tbody className="max-sm:block">
          {entries.map((entry) => (
            <DeliveryRow
              key={entry.outbox_id}
              entry={entry}
              isOpen={open.has(entry.outbox_id)}
              onToggle={() => toggle(entry.outbox_id)}
              retrying={retrying}
              onRetry={() => void history.retry(entry.outbox_id)}
            />
          ))}
        </tbody>
      </table>
    </ScrollRegion>
  );
}
