import type { ProjectSummary } from "@rurove/api-client/resources/projects";
import { useCallback } from "react";
import { useTranslations } from "../messages";

/** How folders read: the personal one has the same name for everybody. */
export function useFolderName() {
  const t = useTranslations("common.projects");
  return useCallback(
    ({ kind, name }: Pick<ProjectSummary, "kind" | "name">): string =>
      kind === "personal" ? t("personalName") : name,
    [t],
  );
}
