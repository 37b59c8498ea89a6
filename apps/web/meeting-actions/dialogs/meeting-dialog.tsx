import type { ChangeableMeeting } from "../facts/meeting-rules";
import { DeleteDialog } from "./delete-dialog";
import { MoveDialog } from "./move-dialog";
import { RenameDialog } from "./rename-dialog";

export interface MeetingDialogRequest {
  action: "rename" | "move" | "delete";
  row: ChangeableMeeting;
  /** Gets the focus at the end */
  returnFocus: HTMLElement | null;
}

export interface MeetingDialogProps extends Omit<MeetingDialogRequest, "action"> {
  onClose: () => void;
}

const DIALOGS = { rename: RenameDialog, move: MoveDialog, delete: DeleteDialog };

/** Asks for what an action needs before it is carried out. */
export function MeetingDialog({ action, ...props }: MeetingDialogProps & { action: keyof typeof DIALOGS }) {
  const Dialog = DIALOGS[action];
  return <Dialog {...props} />;
}
