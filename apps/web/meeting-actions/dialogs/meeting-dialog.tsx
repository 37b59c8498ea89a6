import type { MeetingDialogProps } from "../action-host";
import { DeleteDialog } from "./delete-dialog";
import { MoveDialog } from "./move-dialog";
import { RenameDialog } from "./rename-dialog";

const DIALOGS = { rename: RenameDialog, move: MoveDialog, delete: DeleteDialog };

/** Asks for what an action needs before it is carried out. */
export function MeetingDialog({ action, ...props }: MeetingDialogProps & { action: keyof typeof DIALOGS }) {
  const Dialog = DIALOGS[action];
  return <Dialog {...props} />;
}
