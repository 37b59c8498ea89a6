import { useTranslations } from "../../messages";
import type { ItemsView } from "./items-view";

/** Whoever looks for tasks may expect to see here which are done. */
export function StatusNote({ tab }: Pick<ItemsView, "tab">) {
  const t = useTranslations("common.items");
  if (tab !== "all" && tab !== "task") return null;
  return <p className="phrase mt-3 max-w-[60rem] text-ink-600 text-xs max-sm:px-4">{t("taskStatusNote")}</p>;
}
