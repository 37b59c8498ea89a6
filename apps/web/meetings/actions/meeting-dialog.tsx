import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import { DeleteDialog } from "./delete-dialog";
import { MoveDialog } from "./move-dialog";
import { RenameDialog } from "./rename-dialog";

export interface MeetingDialogRequest {
  action: "rename" | "move" | "delete";
  row: MeetingListRow;
  /** Gets the focus at the end */
  returnFocus: HTMLElement | null;
}

export interface MeetingDialogProps extends Omit<MeetingDialogRequest, "action"> {
  onClose: () => void;
}

const DIALOGS = { rename: RenameDialog, move: MoveDialog, delete: DeleteDialog };

/**
 * The dialog for what the member wants to do to a meeting. The page holds it and not the meeting's row: the list may
 * be refreshed at any time, and what is being typed must not go with a row.
 */
export function MeetingDialog({ action, ...props }: MeetingDialogProps & { action: keyof typeof DIALOGS }) {
  const Dialog = DIALOGS[action];
  return <Dialog {...props} />;
}
