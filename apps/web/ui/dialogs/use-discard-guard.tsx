import { useState } from "react";
import { useTranslations } from "../../messages";
import { ConfirmDialog } from "./confirm-dialog";

interface DiscardGuardOptions {
  dirty: boolean;
  busy?: boolean;
  /** Closes what was typed into */
  onDiscard?: () => void;
  copy?: { title?: string; confirmLabel?: string; body?: string };
}

/** Asks before input that isn't saved is thrown away. */
export function useDiscardGuard({ dirty, busy = false, onDiscard = () => {}, copy }: DiscardGuardOptions) {
  const t = useTranslations("common.adminInteraction");
  const [asking, setAsking] = useState<{ leave: () => void; returnFocus: HTMLElement | null } | null>(null);

  const askBefore = (leave: () => void) => {
    if (busy) return;
    if (!dirty) return leave();
    const focused = document.activeElement;
    setAsking({ leave, returnFocus: focused instanceof HTMLElement ? focused : null });
  };

  const discardDialog = asking && (
    <ConfirmDialog
      title={copy?.title ?? t("discardTitle")}
      confirmLabel={copy?.confirmLabel ?? t("discardConfirm")}
      cancelLabel={t("discardKeep")}
      busy={busy}
      returnFocus={asking.returnFocus}
      onClose={() => setAsking(null)}
      onConfirm={() => {
        setAsking(null);
        asking.leave();
      }}
    >
      <p>{copy?.body ?? t("discardBody")}</p>
    </ConfirmDialog>
  );
  return {
    requestClose: () => askBefore(onDiscard),
    /** For a surface that can be left in several ways */
    askBefore,
    discardDialog,
  };
}
