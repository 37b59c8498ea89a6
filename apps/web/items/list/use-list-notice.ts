import { useRef, useState } from "react";
import { useTranslations } from "../../messages";
import { changeErrorCode } from "../../service/refusal";
import type { SnackbarNotice } from "../../ui";

/** What has become of an item, with the way back. A newer notice takes the place of the last one. */
export function useListNotice() {
  const t = useTranslations("common.myList.notice");
  const count = useRef(0);
  const [notice, setNotice] = useState<SnackbarNotice | null>(null);
  const show = (next: Omit<SnackbarNotice, "key">) => setNotice({ ...next, key: ++count.current });
  return {
    show,
    showError: (error: unknown) =>
      show({ message: t("error", { code: changeErrorCode(error) }), error: true }),
    /** Spread on the `Snackbar` */
    bar: { notice, closeLabel: t("close"), onDismiss: () => setNotice(null) },
  };
}
