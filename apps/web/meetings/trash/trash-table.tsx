import type { TrashRow } from "@rurove/api-client/resources/sessions";
import { useState } from "react";
import { useLocale } from "use-intl";
import { useDisplayTimeZone } from "../../lib/format";
import { formatMeetingDateTime } from "../../meeting-actions/facts/meeting-dates";
import { useMeetingFolderName } from "../../meeting-actions/facts/use-meeting-facts";
import { useTranslations } from "../../messages";
import {
  Button,
  FormDialog,
  Notice,
  Panel,
  ResponsiveCell,
  ResponsiveHeaderCell,
  ResponsiveRow,
  ResponsiveTable,
  ResponsiveTableBody,
  ResponsiveTableHead,
} from "../../ui";

interface TrashTableProps {
  rows: readonly TrashRow[];
  /** Why the last meeting could not be restored */
  error: string | null;
  /** Whether the meeting has left the trash */
  onRestore: (row: TrashRow) => Promise<boolean>;
}

/** What the member has deleted and can still have back. */
export function TrashTable({ rows, error, onRestore }: TrashTableProps) {
  const t = useTranslations("common.sessions");
  const locale = useLocale();
  const zone = useDisplayTimeZone();
  const folderName = useMeetingFolderName();
  const [chosen, setChosen] = useState<TrashRow | null>(null);
  const [isBusy, setBusy] = useState(false);
  /** The meeting that the error is about */
  const [triedId, setTriedId] = useState<string | null>(null);

  async function restore(row: TrashRow) {
    if (isBusy) return;
    setBusy(true);
    setTriedId(row.id);
    const isOver = await onRestore(row);
    setBusy(false);
    if (isOver) setChosen(null);
  }

  return (
    <div className="flex flex-col gap-3">
      {error && !chosen && (
        <Notice tone="danger" announce="alert">
          {error}
        </Notice>
      )}
      <Panel>
        <ResponsiveTable label={t("trash")}>
          <ResponsiveTableHead>
            <ResponsiveHeaderCell>{t("columnSession")}</ResponsiveHeaderCell>
            <ResponsiveHeaderCell>{t("columnProject")}</ResponsiveHeaderCell>
            <ResponsiveHeaderCell>{t("deletedAt")}</ResponsiveHeaderCell>
            <ResponsiveHeaderCell>{t("restoreUntil")}</ResponsiveHeaderCell>
            <ResponsiveHeaderCell numeric>{t("actions")}</ResponsiveHeaderCell>
          </ResponsiveTableHead>
          <ResponsiveTableBody>
            {rows.map((row) => (
              <ResponsiveRow key={row.id}>
                <ResponsiveCell kind="primary" className="wrap-anywhere font-medium">
                  <bdi>{row.title}</bdi>
                </ResponsiveCell>
                <ResponsiveCell label={t("columnProject")}>
                  {folderName(row.project_id, row.project_name)}
                </ResponsiveCell>
                <ResponsiveCell label={t("deletedAt")} className="num">
                  {formatMeetingDateTime(row.deleted_at, locale, zone)}
                </ResponsiveCell>
                <ResponsiveCell label={t("restoreUntil")} className="num">
                  {formatMeetingDateTime(row.restore_until, locale, zone)}
                </ResponsiveCell>
                <ResponsiveCell kind="actions">
                  <Button type="button" disabled={isBusy} onClick={() => setChosen(row)}>
                    {t("restore")}
                  </Button>
                </ResponsiveCell>
              </ResponsiveRow>
            ))}
          </ResponsiveTableBody>
        </ResponsiveTable>
      </Panel>
      {chosen && (
        <RestoreDialog
          row={chosen}
          isBusy={isBusy}
          error={chosen.id === triedId ? error : null}
          onRestore={() => restore(chosen)}
          onClose={() => setChosen(null)}
        />
      )}
    </div>
  );
}

interface RestoreDialogProps {
  row: TrashRow;
  isBusy: boolean;
  error: string | null;
  onRestore: () => void;
  onClose: () => void;
}

function RestoreDialog({ row, isBusy, error, onRestore, onClose }: RestoreDialogProps) {
  const t = useTranslations("common.sessions");
  return (
    <FormDialog
      title={t("restore")}
      submitLabel={t("restore")}
      busy={isBusy}
      error={error}
      onSubmit={onRestore}
      onClose={onClose}
    >
      <p className="phrase">{t("restoreConfirm", { title: row.title })}</p>
      <Notice tone="warn">{t("restoreAudioWarning")}</Notice>
    </FormDialog>
  );
}
