import type { ProjectSummary } from "@rurove/api-client/resources/projects";
import { useFolderName } from "../../folder-choice/use-folder-name";

interface FolderOptionsProps {
  folders: readonly ProjectSummary[];
  allLabel: string;
}

/** For a `Select` that filters by folder */
export function FolderOptions({ folders, allLabel }: FolderOptionsProps) {
  const folderName = useFolderName();
  return (
    <>
      <option value="">{allLabel}</option>
      {folders.map((folder) => (
        <option key={folder.id} value={folder.id}>
          {folderName(folder)}
        </option>
      ))}
    </>
  );
}
