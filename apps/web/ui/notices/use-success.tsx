import { useCallback, useState } from "react";
import { useTranslations } from "../../messages";
import { SuccessToast } from "./success-toast";
import type { ToastTone } from "./toast-box";

interface ToastState {
  text: string | null;
  tone: ToastTone;
  turn: number;
}

/** Says what has been done, or that it came to nothing; a new text takes the place of the one before, and has its full time. */
export function useSuccess() {
  const t = useTranslations("common.adminInteraction");
  const [{ text, tone, turn }, setToast] = useState<ToastState>({ text: null, tone: "ok", turn: 0 });
  const show = useCallback((next: string | null, nextTone: ToastTone = "ok") => {
    setToast((now) => ({ text: next, tone: nextTone, turn: now.turn + 1 }));
  }, []);
  const showFailure = useCallback((next: string) => show(next, "danger"), [show]);
  const toast = (
    <SuccessToast text={text} tone={tone} turn={turn} onClose={() => show(null)} closeLabel={t("close")} />
  );
  return { showSuccess: show as (text: string) => void, showFailure, toast, isToastShown: text !== null };
}
