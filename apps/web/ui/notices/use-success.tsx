import { useCallback, useState } from "react";
import { useTranslations } from "../../messages";
import { SuccessToast } from "./success-toast";

/** Says what has been done; a new text takes the place of the one before, and has its full time. */
export function useSuccess() {
  const t = useTranslations("common.adminInteraction");
  const [{ text, turn }, setToast] = useState<{ text: string | null; turn: number }>({ text: null, turn: 0 });
  const show = useCallback((next: string | null) => {
    setToast((now) => ({ text: next, turn: now.turn + 1 }));
  }, []);
  const toast = <SuccessToast text={text} turn={turn} onClose={() => show(null)} closeLabel={t("close")} />;
  return { showSuccess: show as (text: string) => void, toast, isToastShown: text !== null };
}
