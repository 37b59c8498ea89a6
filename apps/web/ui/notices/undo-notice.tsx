import { useEffect, useEffectEvent } from "react";
import { useTranslations } from "../../messages";
import { useReturnFocus } from "../layers/use-return-focus";
import { UndoBox } from "./undo-box";

const UNDO_NOTICE_MS = 8000;

export type UndoState = "idle" | "undoing" | "failed";

interface UndoNoticeProps {
  message: string;
  state: UndoState;
  onUndo: () => void;
  onClose: () => void;
  disabled: boolean;
}

/** Offers to take a deletion back. It goes by itself, but stays when the undo has failed. */
export function UndoNotice({ message, state, onUndo, onClose, disabled }: UndoNoticeProps) {
  const t = useTranslations("common.adminInteraction");
  const close = useEffectEvent(onClose);
  useEffect(() => {
    if (state !== "idle") return;
    const timer = setTimeout(() => close(), UNDO_NOTICE_MS);
    return () => clearTimeout(timer);
  }, [state]);

  const rememberOpener = useReturnFocus();
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it only listens to its buttons
    <div
      onFocus={rememberOpener}
      className="pointer-events-none fixed inset-x-4 bottom-above-nav z-50 flex justify-center sm:bottom-6"
    >
      <UndoBox
        message={state === "failed" ? `${message}\n${t("undoError")}` : message}
        failed={state === "failed"}
        actionLabel={{ idle: t("undo"), undoing: t("undoing"), failed: t("retry") }[state]}
        busy={state === "undoing"}
        actionDisabled={disabled}
        onAction={onUndo}
        closeLabel={t("close")}
        onClose={onClose}
      />
    </div>
  );
}
