import type { ProjectSummary } from "@rurove/api-client/resources/projects";
import { useTranslations } from "../messages";
import { FormField, Notice, Select } from "../ui";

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
  const projects = useTranslations("common.projects");
  const chosen = folders.find(({ id }) => id === value);
  return (
    <>
      <FormField label={t("destination")}>
        <Select
          data-autofocus
          value={value}
          // Has the focus from the start, so it isn't disabled while its folders load.
          disabled={disabled}
          aria-busy={isLoading}
          onChange={(event) => onChange(event.target.value)}
        >
          <option value="">{t(isLoading ? "loading" : "selectFolder")}</option>
          {folders.map(({ id, kind, name }) => (
            <option key={id} value={id}>
              {kind === "personal" ? projects("personalName") : name}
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
