import { useEffect } from "react";
import { useTranslations } from "../messages";
import { useSuccess } from "../ui";

/** Says each time why the page has stayed in its language. */
export function LanguageRefusal({ count }: { count: number }) {
  const t = useTranslations("settings");
  const { showFailure, toast } = useSuccess();
  // biome-ignore lint/correctness/useExhaustiveDependencies: said once for each refusal, not again in another language
  useEffect(() => {
    if (count > 0) showFailure(t("localeFailed"));
  }, [count]);
  return toast;
}
