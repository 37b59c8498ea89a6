import type { ReactNode } from "react";
import { useIsPhone } from "../lib/viewport";
import { useTranslations } from "../messages";
import { AlertDialog, BottomSheet, type ButtonLook, DialogActions } from "../ui";

interface QuestionDialogProps {
  title: string;
  children: ReactNode;
  /** What should be known before the answer */
  warning?: ReactNode;
  error?: ReactNode;
  cancelLabel: string;
  confirmLabel: string;
  tone?: ButtonLook["variant"];
  /** Which answer has the focus; the safe one unless said otherwise */
  focus?: "cancel" | "confirm";
  busy?: boolean;
  busyLabel?: string;
  onConfirm: () => void;
  onClose: () => void;
}

/** Asks before something that others will see, or that is lost. */
export function QuestionDialog({
  title,
  children,
  warning,
  error,
  focus = "cancel",
  busy = false,
  onClose,
  ...actions
}: QuestionDialogProps) {
  const t = useTranslations("common.adminInteraction");
  const isPhone = useIsPhone();
  const Surface = isPhone ? BottomSheet : AlertDialog;
  return (
    <Surface
      title={title}
      closeLabel={t("close")}
      busy={busy}
      onClose={onClose}
      footer={
        <DialogActions
          {...actions}
          busy={busy}
          onCancel={onClose}
          autoFocus={focus === "confirm" ? "confirm" : true}
          fill={isPhone}
        />
      }
    >
      <div className="phrase">{children}</div>
      {warning && (
        <div className="phrase mt-3 rounded-control bg-warn-50 px-3.5 py-2.5 text-warn-700">{warning}</div>
      )}
      {error && (
        <p role="alert" className="phrase mt-3 rounded-control bg-danger-50 px-3.5 py-2.5 text-danger-600">
          {error}
        </p>
      )}
    </Surface>
  );
}
