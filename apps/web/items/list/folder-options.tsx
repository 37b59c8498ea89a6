import type { ProjectSummary } from "@rurove/api-client/resources/projects";

interface FolderOptionsProps {
  folders: readonly ProjectSummary[];
  allLabel: string;
}

/** For a `Select` that filters by folder */
export const FolderOptions = ({ folders, allLabel }: FolderOptionsProps) => (
  <>
    <option value="">{allLabel}</option>
    {folders.map(({ id, name }) => (
      <option key={id} value={id}>
        {name}
      </option>
    ))}
  </>
);
