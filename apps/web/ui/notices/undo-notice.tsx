import { useEffect, useEffectEvent, useRef, useState } from "react";
import { newRequestId } from "../../lib/request-id";
import { useTranslations } from "../../messages";
import { useReturnFocus } from "../layers/use-return-focus";
import { UndoBox } from "./undo-box";

const UNDO_NOTICE_MS = 8000;

/** The same for every try, so that the service undoes once. */
export interface UndoContext {
  requestId: string;
}

export interface UndoNoticeProps {
  message: string;
  onUndo: (context: UndoContext) => Promise<unknown>;
  onClose: () => void;
  /** In place of `onClose`, when the deletion was taken back */
  onUndone?: () => void;
  disabled?: boolean;
}

/** Offers to take a deletion back. It goes by itself, but stays when the undo has failed. */
export function UndoNotice({
  message,
  onUndo,
  onClose,
  onUndone = onClose,
  disabled = false,
}: UndoNoticeProps) {
  const t = useTranslations("common.adminInteraction");
  const [state, setState] = useState<"idle" | "undoing" | "failed">("idle");
  const [context] = useState<UndoContext>(() => ({ requestId: newRequestId() }));
  // A second press may come before the button is drawn disabled.
  const isRunning = useRef(false);
  const isMounted = useRef(true);
  useEffect(() => {
    isMounted.current = true;
    return () => {
      isMounted.current = false;
    };
  }, []);

  const close = useEffectEvent(onClose);
  useEffect(() => {
    if (state !== "idle") return;
    const timer = setTimeout(() => close(), UNDO_NOTICE_MS);
    return () => clearTimeout(timer);
  }, [state]);

  async function undo() {
    if (isRunning.current || disabled) return;
    isRunning.current = true;
    setState("undoing");
    try {
      await onUndo(context);
      if (isMounted.current) onUndone();
    } catch {
      if (isMounted.current) setState("failed");
    } finally {
      isRunning.current = false;
    }
  }

  const rememberOpener = useReturnFocus();
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it only listens to its buttons
    <div
      onFocus={rememberOpener}
      className="pointer-events-none fixed inset-x-4 bottom-6 z-50 flex justify-center"
    >
      <UndoBox
        message={state === "failed" ? t("undoError") : message}
        failed={state === "failed"}
        actionLabel={{ idle: t("undo"), undoing: t("undoing"), failed: t("retry") }[state]}
        busy={state === "undoing"}
        actionDisabled={disabled}
        onAction={undo}
        closeLabel={t("close")}
        onClose={onClose}
      />
    </div>
  );
}
