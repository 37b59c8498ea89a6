import { clsx } from "clsx";
import { Button, type ButtonLook } from "../controls/button";

interface DialogActionsProps {
  cancelLabel: string;
  onCancel: () => void;
  confirmLabel: string;
  onConfirm?: () => void;
  tone?: ButtonLook["variant"];
  busy?: boolean;
  /** Cancel also closes what is busy */
  canLeave?: boolean;
  busyLabel?: string;
  disabled?: boolean;
  /** The id of the form that the confirm button submits */
  form?: string;
  /** Which button has the focus when the dialog opens: true is cancel */
  autoFocus?: boolean | "confirm";
  /** Both share the width, as at the foot of a sheet */
  fill?: boolean;
  /** Each has the whole width, cancel below */
  stacked?: boolean;
}

/** The pair at the foot of a dialog. */
export function DialogActions({
  cancelLabel,
  onCancel,
  confirmLabel,
  onConfirm,
  tone = "primary",
  busy = false,
  canLeave = false,
  busyLabel,
  disabled = false,
  form,
  autoFocus = false,
  fill = false,
  stacked = false,
}: DialogActionsProps) {
  return (
    <div
      className={clsx(
        "flex gap-2",
        stacked ? "flex-col-reverse" : "flex-wrap justify-end",
        fill && "*:flex-1",
      )}
    >
      <Button
        type="button"
        size="lg"
        disabled={busy && !canLeave}
        onClick={onCancel}
        data-autofocus={autoFocus === true || undefined}
      >
        {cancelLabel}
      </Button>
      <Button
        type={form ? "submit" : "button"}
        form={form}
        variant={tone}
        size="lg"
        disabled={busy || disabled}
        onClick={onConfirm}
        data-autofocus={autoFocus === "confirm" || undefined}
      >
        {busy && busyLabel ? busyLabel : confirmLabel}
      </Button>
    </div>
  );
}
