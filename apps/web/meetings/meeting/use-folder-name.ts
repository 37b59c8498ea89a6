import { useCallback } from "react";
import { useTranslations } from "../../messages";
import { useMeetingsHome } from "../meetings-home-context";

/** How folders read: the personal one has the same name for everybody. */
export function useFolderName() {
  const t = useTranslations("common.projects");
  const { folders } = useMeetingsHome();
  return useCallback(
    (id: string, name: string | null): string =>
      folders.some((folder) => folder.id === id && folder.kind === "personal")
        ? t("personalName")
        : (name ?? ""),
    [folders, t],
  );
}
