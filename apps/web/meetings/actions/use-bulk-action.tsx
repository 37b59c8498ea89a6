import { type ReactNode, useState } from "react";
import { useTranslations } from "../../messages";
import { canDeleteSession, canManageSession } from "../meeting/meeting-rules";
import { useMeetingsHome } from "../meetings-home-context";
import { ActionDialog } from "./action-dialog";
import { DestinationField } from "./destination-field";
import type { MeetingChange } from "./meeting-change";
import { runBulkMeetingAction } from "./run-bulk-meeting-action";
import type { Selection } from "./selection";

type BulkAction = "move" | "delete";

/** Moving and deleting the chosen meetings. Those that could not be changed stay chosen. */
export function useBulkAction({ chosen, select }: Selection, { onAllDone }: { onAllDone?: () => void } = {}) {
  const t = useTranslations("common.sessions");
  const { folders, onBulkFinished, showSuccess } = useMeetingsHome();
  const [action, setAction] = useState<BulkAction | null>(null);
  const [destination, setDestination] = useState("");
  /** How many meetings the run is about; the selection shrinks while it goes on. */
  const [running, setRunning] = useState(0);
  const [errorCode, setErrorCode] = useState<string | null>(null);
  const isBusy = running > 0;
  const folder = folders.find(({ id }) => id === destination);
  const can = {
    move: chosen.length > 0 && chosen.every(canManageSession),
    delete: chosen.length > 0 && chosen.every(canDeleteSession),
  };

  function close() {
    setAction(null);
    setDestination("");
  }

  async function submit() {
    if (!action || isBusy || !can[action] || (action === "move" && !folder)) return;
    setRunning(chosen.length);
    setErrorCode(null);
    const changes = chosen.map(
      ({ id }): MeetingChange =>
        action === "move" && folder ? { id, action, folder } : { id, action: "delete" },
    );
    const { succeeded, failedIds, errorCode: code } = await runBulkMeetingAction(changes);
    select(failedIds);
    if (failedIds.length === 0) onAllDone?.();
    await onBulkFinished(succeeded);
    if (succeeded.length > 0) {
      const counts = { attempted: changes.length, succeeded: succeeded.length };
      showSuccess(t(action === "move" ? "movedCount" : "deletedCount", counts));
    }
    setErrorCode(code);
    setRunning(0);
    close();
  }

  const dialog: ReactNode = action && (
    <ActionDialog
      title={t(action === "move" ? "moveToFolder" : "delete")}
      submitLabel={t(action)}
      tone={action === "move" ? "primary" : "danger"}
      isBusy={isBusy}
      canSubmit={can[action] && (action === "delete" || folder !== undefined)}
      onSubmit={submit}
      onClose={close}
    >
      <p className="phrase">
        {t(action === "move" ? "bulkMoveConfirm" : "bulkDeleteConfirm", { count: running || chosen.length })}
      </p>
      {action === "move" && (
        <DestinationField folders={folders} value={destination} onChange={setDestination} disabled={isBusy} />
      )}
    </ActionDialog>
  );

  return {
    can,
    isBusy,
    /** Of the last run, until the next one begins */
    errorCode,
    clearError: () => setErrorCode(null),
    open: setAction,
    dialog,
  };
}
