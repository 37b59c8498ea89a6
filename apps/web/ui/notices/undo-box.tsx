import { CloseIcon } from "../../icons";
import { Button } from "../controls/button";

interface UndoBoxProps {
  message: string;
  failed?: boolean;
  actionLabel: string;
  actionDisabled?: boolean;
  busy?: boolean;
  onAction: () => void;
  closeLabel: string;
  onClose: () => void;
}

/** The looks of an undo notice. */
export const UndoBox = ({
  message,
  failed = false,
  actionLabel,
  actionDisabled,
  busy = false,
  onAction,
  closeLabel,
  onClose,
}: UndoBoxProps) => (
  <div className="pointer-events-auto flex w-full max-w-xl flex-wrap items-center gap-3 rounded-card bg-surface py-2.5 pr-2.5 pl-[18px] shadow-pop">
    <span
      role={failed ? "alert" : "status"}
      className={`min-w-0 flex-1 basis-40 whitespace-pre-line ${failed ? "text-danger-600" : ""}`}
    >
      {message}
    </span>
    <Button
      type="button"
      size="lg"
      className="min-h-touch"
      busy={busy}
      disabled={actionDisabled}
      onClick={onAction}
    >
      {actionLabel}
    </Button>
    <Button
      type="button"
      variant="ghost"
      size="sm"
      className="min-h-touch min-w-touch"
      aria-label={closeLabel}
      disabled={busy}
      onClick={onClose}
    >
      <CloseIcon />
    </Button>
  </div>
);
