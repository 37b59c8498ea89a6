import { useCallback, useState } from "react";
import { useTranslations } from "../messages";
import { SuccessToast } from "../ui";

/** Says what has been done; a new text takes the place of the one before. */
export function useSuccess() {
  const t = useTranslations("common.sessions");
  const [{ text, turn }, setToast] = useState<{ text: string | null; turn: number }>({ text: null, turn: 0 });
  const show = useCallback((next: string | null) => {
    setToast((now) => ({ text: next, turn: now.turn + 1 }));
  }, []);
  const toast = (
    <SuccessToast text={text} turn={turn} onClose={() => show(null)} closeLabel={t("closeDialog")} />
  );
  return { showSuccess: show as (text: string) => void, toast };
}
