import type { ProjectSummary } from "@rurove/api-client/resources/projects";
import { useTranslations } from "../messages";
import { FormField, Notice, Select } from "../ui";
import { useFolderName } from "./use-folder-name";

interface DestinationFieldProps {
  folders: readonly ProjectSummary[];
  /** A folder's id, or nothing */
  value: string;
  onChange: (folderId: string) => void;
  disabled: boolean;
  isLoading?: boolean;
}

/** Where meetings go, and who will see them there. */
export function DestinationField({
  folders,
  value,
  onChange,
  disabled,
  isLoading = false,
}: DestinationFieldProps) {
  const t = useTranslations("common.sessions");
  const folderName = useFolderName();
  const chosen = folders.find(({ id }) => id === value);
  // Others may delete it, or take the member out of it, while this is open.
  const isGone = value !== "" && !chosen && !isLoading;
  return (
    <>
      <FormField label={t("destination")} error={isGone && t("destinationGone")}>
        <Select
          data-autofocus
          value={chosen ? value : ""}
          // Has the focus from the start, so it isn't disabled while its folders load.
          disabled={disabled}
          aria-busy={isLoading}
          onChange={(event) => onChange(event.target.value)}
        >
          <option value="">{t(isLoading ? "loading" : "selectFolder")}</option>
          {folders.map((folder) => (
            <option key={folder.id} value={folder.id}>
              {folderName(folder)}
            </option>
          ))}
        </Select>
      </FormField>
      {chosen && (
        <Notice tone="warn">
          {t(chosen.kind === "personal" ? "movePersonalWarning" : "moveSharedWarning")}
        </Notice>
      )}
    </>
  );
}
