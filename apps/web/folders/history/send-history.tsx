import { listConnectors, type SendState } from "@rurove/api-client/resources/connectors";
import { useEffect, useState } from "react";
import { enabledConnectorProviders } from "../../connectors/enabled-connectors";
import { openConnectorSettings } from "../../connectors/requested-connector";
import { useSelected } from "../../lib/store";
import { useTranslations } from "../../messages";
import { getApiClient } from "../../service/registry";
import { useAnswer } from "../../service/use-answer";
import { Button, EmptyState, ErrorNoticeWithRetry, Skeleton } from "../../ui";
import { createSendHistory } from "./create-send-history";
import { DeliveryTable } from "./delivery-table";

const OUTCOMES: Partial<Record<SendState, "retrySucceeded" | "retryFailed">> = {
  sent: "retrySucceeded",
  failed: "retryFailed",
};

/** What became of everything that was sent from the folder. */
export function SendHistory({ folderId }: { folderId: string }) {
  const t = useTranslations("connectors");
  const [history] = useState(() => createSendHistory(getApiClient(), folderId));
  const { entries, cursor, failure, retried, retrying, isLoadingMore } = useSelected(
    history,
    (state) => state,
  );
  useEffect(() => void history.load(), [history]);
  const { data: connectors } = useAnswer(listConnectors);
  const canConnect = !connectors || enabledConnectorProviders(connectors).length > 0;

  const outcome = retried && (OUTCOMES[retried.state] ?? "retryFinished");
  return (
    <section aria-label={t("historyTitle")}>
      {failure && (
        <div className="px-4 pt-4 sm:px-6">
          <ErrorNoticeWithRetry
            message={t(failure)}
            {...(!entries && { retryLabel: t("reload"), onRetry: () => void history.load() })}
          />
        </div>
      )}
      {!entries && !failure && <LoadingHistory />}
      {entries?.length === 0 && (
        <EmptyState
          line={t("historyEmpty")}
          action={
            canConnect && (
              <Button type="button" size="lg" onClick={() => openConnectorSettings()}>
                {t("viewSettings")}
              </Button>
            )
          }
        />
      )}
      {entries && entries.length > 0 && (
        <>
          <p className="phrase px-4 pt-3.5 pb-1.5 text-ink-600 text-xs sm:px-6">
            {/* In the place of the lead, so that nothing moves. */}
            <span role="status">{t(outcome ?? "historyLead")}</span>
          </p>
          <DeliveryTable entries={entries} history={history} />
          <div className="flex flex-wrap items-center justify-between gap-x-4 gap-y-2 border-ink-200 border-t px-4 py-3 sm:px-6">
            <p className="phrase text-ink-600 text-xs">{t("notIssueProgress")}</p>
            {cursor !== null && (
              <Button
                type="button"
                className="max-sm:min-h-touch"
                busy={isLoadingMore || retrying !== null}
                onClick={() => void history.loadMore()}
              >
                {t(isLoadingMore ? "loading" : "loadMore")}
              </Button>
            )}
          </div>
        </>
      )}
    </section>
  );
}

function LoadingHistory() {
  const t = useTranslations("connectors");
  return (
    <div role="status" className="flex flex-col gap-3 px-4 py-4 sm:px-6">
      <span className="sr-only">{t("loading")}</span>
      <Skeleton className="h-4 w-64" />
      {["first", "second", "third"].map((row) => (
        <Skeleton key={row} className="h-14 w-full" />
      ))}
    </div>
  );
}
