import type { ReactNode } from "react";
import { useTranslations } from "../../messages";
import { BottomSheet, Button } from "../../ui";
import { useClickDwell } from "./use-click-dwell";

interface AskingSheetProps {
  title: string;
  confirmLabel: string;
  cancelLabel: string;
  isBusy: boolean;
  error: ReactNode;
  onConfirm: () => void;
  onClose: () => void;
  returnFocus: HTMLElement | null;
  children: ReactNode;
}

/** Asks on a phone before something is removed. */
export function AskingSheet({
  title,
  confirmLabel,
  cancelLabel,
  isBusy,
  error,
  onConfirm,
  onClose,
  returnFocus,
  children,
}: AskingSheetProps) {
  const t = useTranslations("common.sessions");
  const isMeant = useClickDwell();
  const look = { type: "button", size: "lg", className: "min-h-touch" } as const;
  return (
    <BottomSheet
      title={title}
      closeLabel={t("closeDialog")}
      busy={isBusy}
      onClose={onClose}
      returnFocus={returnFocus}
      footer={
        <div className="flex flex-col gap-2">
          <Button {...look} variant="danger" busy={isBusy} onClick={() => isMeant() && onConfirm()}>
            {confirmLabel}
          </Button>
          <Button {...look} data-autofocus disabled={isBusy} onClick={() => isMeant() && onClose()}>
            {cancelLabel}
          </Button>
        </div>
      }
    >
      {children}
      {error && (
        <p role="alert" className="phrase mt-3 text-danger-600">
          {error}
        </p>
      )}
    </BottomSheet>
  );
}
