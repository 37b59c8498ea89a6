import { TrashIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { EmptyState, Notice } from "../../ui";
import { TrashTable } from "./trash-table";
import type { useTrash } from "./use-trash";

/** The trash, or what stands in its way. */
export function TrashView({ rows, problem, restore }: ReturnType<typeof useTrash>) {
  const t = useTranslations("common.sessions");
  const errors = {
    restoreFailed: () => t("restoreFailed", { code: "network_error" }),
    restoreConflict: () => t("restoreConflict"),
    loadError: () => null,
  };
  return (
    <div className="flex flex-col gap-3 max-sm:px-4">
      {problem === "loadError" && (
        <Notice tone="danger" announce="alert">
          {t("loadError")}
        </Notice>
      )}
      {!rows && !problem && (
        <Notice tone="info" announce="status">
          {t("loading")}
        </Notice>
      )}
      {rows?.length === 0 && (
        <EmptyState icon={<TrashIcon size={32} strokeWidth={1.4} />} line={t("trashEmpty")} />
      )}
      {rows && rows.length > 0 && (
        <TrashTable rows={rows} error={problem && errors[problem]()} onRestore={restore} />
      )}
    </div>
  );
}
