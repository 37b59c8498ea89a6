import {
  CSV_MAX_ROWS,
  type CsvExportRequest,
  exportExternalActionsCsv,
  getExternalActionsForBinding,
  listExternalActions,
  markCsvExported,
} from "@rurove/api-client/resources/external-actions";
import { useEffect, useRef, useState } from "react";
import { onNextDownload } from "../../desktop/on-next-download";
import { useDisplayTimeZone } from "../../lib/format";
import { changeOf } from "../../saving/change-texts";
import { sendChange } from "../../saving/send-change";
import { changed } from "../../service/changed";
import { changeErrorCode } from "../../service/refusal";
import { getApiClient } from "../../service/registry";
import { saveFile } from "../../service/save-file";
import { csvFileName } from "./csv-file-name";

export type CsvOutcome = { kind: "saved"; count: number } | { kind: "failed"; code: string };

/** Has the service write items into a file for a tracker's import, and saves it where the member says. */
export function useCsvExport(sessionId: string, meetingTitle: string) {
  const zone = useDisplayTimeZone();
  const [isExporting, setExporting] = useState(false);
  const [outcome, setOutcome] = useState<CsvOutcome | null>(null);
  const [exported, setExported] = useState<ReadonlySet<string>>(new Set());
  const stopListening = useRef(() => {});
  useEffect(() => () => stopListening.current(), []);

  /** The member has his file: a mark that doesn't reach the others is nothing to bother him with. */
  const tellOthers = (items: Parameters<typeof markCsvExported>[2]) =>
    sendChange(
      {
        of: `CSV files ${sessionId}`,
        texts: changeOf(meetingTitle),
        send: (client) => markCsvExported(client, sessionId, items),
        ifLost: "again",
        onDone() {
          changed(listExternalActions, sessionId);
          changed(getExternalActionsForBinding, sessionId);
        },
      },
      () => true,
    ).catch(() => {});

  return {
    isExporting,
    /** Null until the file is saved: whoever closes the dialog of the system has exported nothing. */
    outcome,
    /** The ids of all items that went out since the dialog opened */
    exported,
    forgetOutcome: () => setOutcome(null),

    async exportCsv(request: CsvExportRequest): Promise<void> {
      const { version, provider, project_label: project, rows } = request;
      if (isExporting || rows.length === 0 || rows.length > CSV_MAX_ROWS) return;
      stopListening.current();
      setExporting(true);
      setOutcome(null);
      try {
        const file = await exportExternalActionsCsv(getApiClient(), sessionId, request);
        stopListening.current = onNextDownload((isSaved) => {
          if (!isSaved) return;
          const item_ids = rows.map(({ item_id }) => item_id);
          setOutcome({ kind: "saved", count: rows.length });
          setExported((earlier) => new Set([...earlier, ...item_ids]));
          void tellOthers({ version, provider, item_ids });
        });
        saveFile(csvFileName({ meetingTitle, provider, project }, zone), file);
      } catch (error) {
        setOutcome({ kind: "failed", code: changeErrorCode(error) });
      } finally {
        setExporting(false);
      }
    },
  };
}
