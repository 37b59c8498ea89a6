import type { ProjectSummary } from "@rurove/api-client/resources/projects";
import { useTranslations } from "../../messages";

interface FolderOptionsProps {
  folders: readonly ProjectSummary[];
  allLabel: string;
}

/** For a `Select` that filters by folder */
export function FolderOptions({ folders, allLabel }: FolderOptionsProps) {
  const t = useTranslations("common.projects");
  return (
    <>
      <option value="">{allLabel}</option>
      {folders.map(({ id, kind, name }) => (
        <option key={id} value={id}>
          {kind === "personal" ? t("personalName") : name}
        </option>
      ))}
    </>
  );
}
