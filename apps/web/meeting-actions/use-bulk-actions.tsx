import { type ReactNode, useContext, useState } from "react";
import { DestinationField } from "../folder-choice/destination-field";
import type { Selection } from "../lib/selection";
import { useIsHere } from "../lib/use-is-here";
import { useTranslations } from "../messages";
import { FormDialog } from "../ui";
import { useMeetingActionHost } from "./action-host";
import type { ChangeableMeeting } from "./facts/meeting-rules";
import { MeetingSurroundingsContext } from "./facts/use-meeting-facts";
import { actionsOfSelection, type MeetingAction } from "./meeting-actions";
import type { MeetingChange } from "./meeting-change";
import { runBulkMeetingAction } from "./run-bulk-meeting-action";

/** What a bar for the chosen meetings needs */
export interface BulkActions {
  actions: MeetingAction[];
  isBusy: boolean;
  /** Of the last run, until the next one begins */
  errorCode: string | null;
  clearError: () => void;
  /** To be shown beside the bar, which may go before it */
  dialog: ReactNode;
}

/** Moving and deleting the chosen meetings. Those that could not be changed stay chosen. */
export function useBulkActions(
  { chosen, select }: Pick<Selection<ChangeableMeeting>, "chosen" | "select">,
  { onAllDone }: { onAllDone?: () => void } = {},
): BulkActions {
  const t = useTranslations("common.sessions");
  const { folders } = useContext(MeetingSurroundingsContext);
  const isHere = useIsHere();
  const { refresh, showSuccess } = useMeetingActionHost();
  const [open, setOpen] = useState<"move" | "delete" | null>(null);
  const [destination, setDestination] = useState("");
  /** How many meetings the run is about; the selection shrinks while it goes on. */
  const [running, setRunning] = useState(0);
  const [errorCode, setErrorCode] = useState<string | null>(null);
  const isBusy = running > 0;
  const folder = folders.find(({ id }) => id === destination);
  const actions = actionsOfSelection(chosen, t, setOpen);
  const isAllowed = actions.some(({ id, allowed }) => id === open && allowed);

  function close() {
    setOpen(null);
    setDestination("");
  }

  async function submit() {
    if (!open || isBusy || !isAllowed || (open === "move" && !folder)) return;
    setRunning(chosen.length);
    setErrorCode(null);
    const changes = chosen.map(
      ({ id }): MeetingChange =>
        open === "move" && folder ? { id, action: open, folder } : { id, action: "delete" },
    );
    const {
      succeeded,
      failedIds,
      errorCode: code,
    } = await runBulkMeetingAction(changes, (id) => chosen.find((row) => row.id === id)?.title ?? "", isHere);
    select(failedIds);
    if (failedIds.length === 0) onAllDone?.();
    await refresh(...succeeded);
    if (succeeded.length > 0) {
      const counts = { attempted: changes.length, succeeded: succeeded.length };
      showSuccess(t(open === "move" ? "movedCount" : "deletedCount", counts));
    }
    setErrorCode(code);
    setRunning(0);
    close();
  }

  const dialog = open && (
    <FormDialog
      title={t(open === "move" ? "moveToFolder" : "delete")}
      submitLabel={t(open)}
      tone={open === "move" ? "primary" : "danger"}
      busy={isBusy}
      canSubmit={isAllowed && (open === "delete" || folder !== undefined)}
      onSubmit={submit}
      onClose={close}
    >
      <p className="phrase">
        {t(open === "move" ? "bulkMoveConfirm" : "bulkDeleteConfirm", { count: running || chosen.length })}
      </p>
      {open === "move" && (
        <DestinationField folders={folders} value={destination} onChange={setDestination} disabled={isBusy} />
      )}
    </FormDialog>
  );
  return { actions, isBusy, errorCode, clearError: () => setErrorCode(null), dialog };
}
