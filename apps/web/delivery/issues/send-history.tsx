import type { ExternalActionResult } from "@rurove/api-client/resources/external-actions";
import type { Tracker } from "@rurove/desktop-contract/connectors";
import { useTranslations } from "../../messages";
import { Disclosure } from "../../ui";
import { SystemDetail } from "../controls/system-detail";
import { RowOutcome } from "./rows/row-outcome";

interface SendHistoryProps {
  results: readonly ExternalActionResult[];
  kind: Tracker;
}

/** All that this meeting has sent to the account, also of items that are gone. */
export function SendHistory({ results, kind }: SendHistoryProps) {
  const t = useTranslations("connectors");
  return (
    <Disclosure title={t("execution.history")}>
      <ul className="divide-y divide-ink-200">
        {results.map((result) => (
          <li key={result.id} className="flex flex-wrap items-center gap-x-3 gap-y-1 py-2">
            <span className="wrap-anywhere min-w-0 flex-1 basis-60">
              {result.display?.title ?? t("removedItem")}
            </span>
            <RowOutcome result={result} />
            {result.error && (
              <div className="w-full text-ink-600 text-xs">
                <p className="phrase">
                  {t(result.state === "unknown" ? "execution.unknownHelp" : "execution.receiptFailed", {
                    kind,
                  })}
                </p>
                <SystemDetail text={result.error} />
              </div>
            )}
          </li>
        ))}
      </ul>
    </Disclosure>
  );
}
