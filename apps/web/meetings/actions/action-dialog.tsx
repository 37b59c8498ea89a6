import { type FormEvent, type ReactNode, useId } from "react";
import { useIsPhone } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { BottomSheet, DialogActions, Modal } from "../../ui";

interface ActionDialogProps {
  title: string;
  submitLabel: string;
  tone?: "primary" | "danger";
  /** Sheets are for choices; what is typed keeps clear of the keyboard. */
  sheetOnPhone?: boolean;
  isBusy: boolean;
  canSubmit?: boolean;
  /** What went wrong the last time */
  error?: ReactNode;
  onSubmit: () => void;
  onClose: () => void;
  returnFocus?: HTMLElement | null;
  children: ReactNode;
}

/** A question about one or many meetings: cancel, or do it. While it is done nothing closes it. */
export function ActionDialog({
  title,
  submitLabel,
  tone = "primary",
  sheetOnPhone = true,
  isBusy,
  canSubmit = true,
  error,
  onSubmit,
  onClose,
  returnFocus,
  children,
}: ActionDialogProps) {
  const t = useTranslations("common.sessions");
  const formId = useId();
  const isSheet = useIsPhone() && sheetOnPhone;

  const submit = (event: FormEvent) => {
    event.preventDefault();
    if (canSubmit && !isBusy) onSubmit();
  };
  const frame = {
    title,
    closeLabel: t("closeDialog"),
    busy: isBusy,
    onClose,
    returnFocus,
    footer: (
      <DialogActions
        cancelLabel={t("cancel")}
        onCancel={onClose}
        confirmLabel={submitLabel}
        tone={tone}
        busy={isBusy}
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
