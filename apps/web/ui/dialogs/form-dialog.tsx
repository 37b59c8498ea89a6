import { type FormEvent, type ReactNode, useId } from "react";
import { useIsPhone } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { DialogActions } from "./dialog-actions";
import { ResponsiveDialog } from "./responsive-dialog";

interface FormDialogProps {
  title: string;
  /** The verb of the title */
  submitLabel: string;
  busyLabel?: string;
  tone?: "primary" | "danger";
  /** Off for what is typed: a dialog keeps clear of a phone's keyboard */
  sheetOnPhone?: boolean;
  busy?: boolean;
  /** It can be closed while it is busy: the member is told elsewhere what comes of it. */
  canLeave?: boolean;
  canSubmit?: boolean;
  /** What went wrong the last time */
  error?: ReactNode;
  onSubmit: () => void;
  onClose: () => void;
  returnFocus?: HTMLElement | null;
  children: ReactNode;
}

/** A short form or a question: cancel, or do it. While it is done nothing closes it, unless `canLeave`. */
export function FormDialog({
  title,
  submitLabel,
  busyLabel,
  tone = "primary",
  sheetOnPhone = true,
  busy = false,
  canLeave = false,
  canSubmit = true,
  error,
  onSubmit,
  onClose,
  returnFocus,
  children,
}: FormDialogProps) {
  const t = useTranslations("common.adminInteraction");
  const formId = useId();
  const isSheet = useIsPhone() && sheetOnPhone;
  const submit = (event: FormEvent) => {
    event.preventDefault();
    if (canSubmit && !busy) onSubmit();
  };
  return (
    <ResponsiveDialog
      phone={isSheet}
      size="small"
      title={title}
      closeLabel={t("close")}
      busy={busy && !canLeave}
      onClose={onClose}
      returnFocus={returnFocus}
      footer={
        <DialogActions
          cancelLabel={t("cancel")}
          onCancel={onClose}
          confirmLabel={submitLabel}
          tone={tone}
          busy={busy}
          canLeave={canLeave}
          busyLabel={busyLabel ?? t("saving")}
          disabled={!canSubmit}
          form={formId}
          // A marked field comes before them.
          autoFocus={tone === "danger" || "confirm"}
          fill={isSheet}
        />
      }
    >
      <form id={formId} onSubmit={submit} className="flex flex-col gap-4">
        {children}
        {error && (
          <p role="alert" className="phrase text-danger-600">
            {error}
          </p>
        )}
      </form>
    </ResponsiveDialog>
  );
}
