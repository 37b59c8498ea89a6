import type { ConnectorOptions } from "@rurove/api-client/resources/connectors";
import { clsx } from "clsx";
import { useId } from "react";
import { useTranslations } from "../../messages";
import { Button } from "../../ui";
import { CatalogSelect } from "./fields/catalog-select";
import type { ChosenProject } from "./model/item-draft";

interface ProjectBarProps {
  project: ChosenProject;
  isRemembered: boolean;
  /** Undefined until the tracker has answered */
  options: ConnectorOptions | undefined;
  hasFailed: boolean;
  isMissing: boolean;
  disabled: boolean;
  onProject: (project: ChosenProject) => void;
  onReload: () => void;
}

/** Where all of the issues go. */
export function ProjectBar({
  project,
  isRemembered,
  options,
  hasFailed,
  isMissing,
  disabled,
  onProject,
  onReload,
}: ProjectBarProps) {
  const t = useTranslations("connectors.execution");
  const id = useId();
  const noteId = useId();
  const note = () => {
    if (hasFailed) return t("optionsFailed");
    if (isMissing) return t("requiredField");
    if (project.value) return isRemembered ? t("projectRemembered") : null;
    return t("chooseProjectFirst");
  };
  return (
    <div data-help-anchor="send/items:1" className="mb-1 flex flex-wrap items-center gap-x-3 gap-y-1.5">
      <label htmlFor={id} className="font-semibold max-sm:w-full">
        {t("targetProject")}
      </label>
      <div className="w-66 max-sm:w-full">
        <CatalogSelect
          id={id}
          aria-describedby={noteId}
          aria-invalid={isMissing || undefined}
          value={project.value}
          valueLabel={project.label}
          options={options && (options.projects ?? [])}
          disabled={disabled}
          onValue={(value) => {
            const label = options?.projects?.find((option) => option.value === value)?.label ?? "";
            onProject({ value, label });
          }}
        />
      </div>
      <p
        id={noteId}
        role="status"
        className={clsx(
          "phrase min-w-0 flex-1 text-xs",
          hasFailed || isMissing ? "text-danger-600" : "text-ink-600",
        )}
      >
        {note()}
      </p>
      {hasFailed && (
        <Button type="button" size="sm" onClick={onReload}>
          {t("reload")}
        </Button>
      )}
    </div>
  );
}
