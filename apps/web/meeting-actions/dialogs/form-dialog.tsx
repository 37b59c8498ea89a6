import { type FormEvent, type ReactNode, useEffect, useId, useRef } from "react";
import { useIsPhone } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { BottomSheet, DialogActions, Modal } from "../../ui";

interface FormDialogProps {
  title: string;
  submitLabel: string;
  tone?: "primary" | "danger";
  /** Sheets are for choices; what is typed keeps clear of the keyboard. */
  sheetOnPhone?: boolean;
  busy?: boolean;
  canSubmit?: boolean;
  /** What went wrong the last time */
  error?: ReactNode;
  onSubmit: () => void;
  onClose: () => void;
  returnFocus?: HTMLElement | null;
  children: ReactNode;
}

/** A short form or a question: cancel, or do it. While it is done nothing closes it. */
export function FormDialog({
  title,
  submitLabel,
  tone = "primary",
  sheetOnPhone = true,
  busy = false,
  canSubmit = true,
  error,
  onSubmit,
  onClose,
  returnFocus,
  children,
}: FormDialogProps) {
  const t = useTranslations("common.sessions");
  const formId = useId();
  const submitter = useRef<HTMLElement>(null);
  const isSheet = useIsPhone() && sheetOnPhone;

  const submit = (event: FormEvent) => {
    event.preventDefault();
    if (!canSubmit || busy) return;
    submitter.current = document.activeElement as HTMLElement | null;
    onSubmit();
  };
  // What is disabled meanwhile loses the focus. After a refusal the member goes on where they were.
  useEffect(() => {
    if (!busy) submitter.current?.focus();
  }, [busy]);
  const frame = {
    title,
    closeLabel: t("closeDialog"),
    busy,
    onClose,
    returnFocus,
    footer: (
      <DialogActions
        cancelLabel={t("cancel")}
        onCancel={onClose}
        confirmLabel={submitLabel}
        tone={tone}
        busy={busy}
        busyLabel={t("saving")}
        disabled={!canSubmit}
        form={formId}
        autoFocus={tone === "danger"}
        fill={isSheet}
      />
    ),
    children: (
      <form id={formId} onSubmit={submit} className="flex flex-col gap-4">
        {children}
        {error && (
          <p role="alert" className="phrase text-danger-600">
            {error}
          </p>
        )}
      </form>
    ),
  };
  return isSheet ? <BottomSheet {...frame} /> : <Modal sheet {...frame} />;
}
