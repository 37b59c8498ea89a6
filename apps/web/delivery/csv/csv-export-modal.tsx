import {
  CSV_MAX_ROWS,
  type ExternalActionItem,
  type ExternalActionsView,
} from "@rurove/api-client/resources/external-actions";
import type { Tracker } from "@rurove/desktop-contract/connectors";
import { useState } from "react";
import { connectorProviderLabels } from "../../connectors/connector-providers";
import { openConnectorSettings } from "../../connectors/requested-connector";
import { useTranslations } from "../../messages";
import { Button, EmptyState, Notice, NoticeAction } from "../../ui";
import { ReconnectBand } from "../controls/reconnect-band";
import { ItemsDialog } from "../items/items-dialog";
import { PickItems } from "../items/pick-items";
import { usePicks } from "../items/use-picks";
import type { SendModalProps } from "../send-modal-props";
import { CsvOutcomeLine } from "./csv-outcome-line";
import { CsvPreview } from "./csv-preview";
import { CsvRowTags } from "./csv-row-tags";
import { useCsvExport } from "./use-csv-export";

interface CsvExportModalProps extends SendModalProps {
  sessionId: string;
  actions: ExternalActionsView;
  provider: Tracker;
  /** The account that has lost its connection, if there is one */
  reconnectAccount?: string;
  initialItemIds: readonly string[];
}

/** What can be prepared in the file itself, as far as a tracker's import knows it */
const FILE_HINTS = { backlog: null, jira: "epicHint" } as const satisfies Record<Tracker, string | null>;

/** For members without a connection to a tracker: their items as a file that it imports. */
export function CsvExportModal({
  sessionId,
  actions,
  provider: kind,
  reconnectAccount,
  initialItemIds,
  ...dialog
}: CsvExportModalProps) {
  const { items, version, session_title, can_execute, can_export_csv = can_execute } = actions;
  const t = useTranslations("connectors.sendTo.csvModal");
  const execution = useTranslations("connectors.execution");
  const provider = connectorProviderLabels[kind];
  const { isExporting, outcome, exported, forgetOutcome, exportCsv } = useCsvExport(sessionId, session_title);
  const picks = usePicks(items, ({ no_source }) => !no_source, {
    initial: initialItemIds,
    onPick: forgetOutcome,
  });
  const [isPreview, setPreview] = useState(false);
  const count = picks.picked.length;
  const isTooMany = count > CSV_MAX_ROWS;
  const isExported = ({ id, csv_exported = [] }: ExternalActionItem) =>
    csv_exported.includes(kind) || exported.has(id);
  const isLocked = !can_export_csv;
  const fileHint = FILE_HINTS[kind];

  const connect = () => {
    dialog.onClose();
    openConnectorSettings();
  };
  const outlook = () => {
    if (isLocked) return execution("oldVersion");
    return count > 0 ? t("willExport", { count }) : t("nothingPicked");
  };
  return (
    <ItemsDialog
      title={t("title", { provider })}
      busy={isExporting}
      {...dialog}
      hasItems={items.length > 0}
      outlook={outlook()}
      outcome={outcome && <CsvOutcomeLine outcome={outcome} kind={kind} />}
      preview={{
        texts: "csvModal",
        isShown: isPreview,
        canShow: count > 0 && !isLocked,
        onShow: setPreview,
      }}
      action={
        <Button
          type="button"
          variant="primary"
          size="lg"
          data-help-anchor="send/csv:2"
          disabled={count === 0 || isTooMany || isLocked}
          busy={isExporting}
          onClick={() =>
            void exportCsv({
              version,
              provider: kind,
              rows: picks.picked.map(({ id }) => ({ item_id: id })),
            })
          }
        >
          {isExporting ? t("exporting") : t("export", { count })}
        </Button>
      }
    >
      <div data-help-anchor="send/csv:1">
        {reconnectAccount ? (
          <ReconnectBand
            line={t("reconnectBand", { kind, account: reconnectAccount })}
            provider={kind}
            action={t("reconnect", { provider })}
            onLeave={dialog.onClose}
          />
        ) : (
          <Notice
            layout="row"
            actions={<NoticeAction onClick={connect}>{t("connect", { provider })}</NoticeAction>}
          >
            {t("connectBand", { kind, provider })}
          </Notice>
        )}
      </div>
      <div className="phrase mt-3 max-w-2xl text-ink-600">
        <p>{t(reconnectAccount ? "reconnectHelp" : "help", { kind, provider })}</p>
        {fileHint && <p>{t(fileHint)}</p>}
      </div>
      {isLocked && (
        <div className="mt-3">
          <Notice tone="warn">{execution("oldVersion")}</Notice>
        </div>
      )}
      {isTooMany && (
        <div className="mt-3">
          <Notice tone="warn" announce="status">
            {t("tooMany", { max: CSV_MAX_ROWS })}
          </Notice>
        </div>
      )}
      {items.length === 0 && <EmptyState line={execution("noApprovedItems")} />}
      {items.length > 0 &&
        (isPreview ? (
          <CsvPreview provider={kind} items={picks.picked} />
        ) : (
          <PickItems
            texts="csvModal"
            items={items}
            picks={picks}
            disabled={isLocked}
            beginsAt={initialItemIds[0]}
            tagsOf={(item) => <CsvRowTags item={item} isExported={isExported(item)} />}
          />
        ))}
    </ItemsDialog>
  );
}
