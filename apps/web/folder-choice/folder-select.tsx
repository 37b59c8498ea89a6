import type { Translator } from "../messages";
import { FormField, Select } from "../ui";
import type { FolderOption } from "./folder-choice";

interface FolderSelectProps {
  t: Translator<"common.live">;
  projects: readonly FolderOption[];
  projectId: string;
  onChange: (id: string) => void;
  hint?: string;
  disabled?: boolean;
}

export const FolderSelect = ({ t, projects, projectId, onChange, hint, disabled }: FolderSelectProps) => (
  <FormField label={t("fieldProject")} hint={hint}>
    <Select value={projectId} onChange={(event) => onChange(event.target.value)} disabled={disabled}>
      <option value="" disabled>
        {t("chooseProject")}
      </option>
      {projects.map(({ id, name }) => (
        <option key={id} value={id}>
          {name}
        </option>
      ))}
    </Select>
  </FormField>
);
