import type { ProjectSummary } from "@rurove/api-client/resources/projects";
import { SEARCH_MAX_LENGTH } from "@rurove/api-client/resources/search";
import { useTranslations } from "../../messages";
import { Button, DateInput, SearchField, Select } from "../../ui";
import { FolderOptions } from "../list/folder-options";
import type { SearchFormState } from "./use-search-form";

interface SearchFormProps {
  form: SearchFormState;
  folders: readonly ProjectSummary[];
}

export function SearchForm({ form: { fields, type, submit }, folders }: SearchFormProps) {
  const t = useTranslations("common.items");
  return (
    <search data-app-tour="items-controls">
      {/* The browser would complain in a language of its own; the empty list says that no day fits. */}
      <form
        noValidate
        onSubmit={submit}
        className="mb-3 flex flex-wrap gap-2 3xl:mb-0 3xl:grid 3xl:grid-cols-[minmax(0,1fr)] 3xl:gap-3 3xl:p-5"
      >
        <SearchField
          label={t("searchLabel")}
          placeholder={t("searchPlaceholder")}
          wrapperClassName="min-w-56 flex-1"
          maxLength={SEARCH_MAX_LENGTH}
          value={fields.q}
          onChange={(event) => type({ q: event.target.value })}
        />
        <div className="w-52 3xl:w-auto">
          <Select
            controlSize="sm"
            aria-label={t("folderFilter")}
            value={fields.folder}
            onChange={(event) => type({ folder: event.target.value })}
          >
            <FolderOptions folders={folders} allLabel={t("allFolders")} />
          </Select>
        </div>
        <div className="flex items-center gap-1.5 text-ink-600">
          <DateInput
            controlSize="sm"
            aria-label={t("dateFrom")}
            className="w-36 3xl:w-0 3xl:flex-1"
            max={fields.to}
            value={fields.from}
            onChange={(event) => type({ from: event.target.value })}
          />
          <span aria-hidden="true">–</span>
          <DateInput
            controlSize="sm"
            aria-label={t("dateTo")}
            className="w-36 3xl:w-0 3xl:flex-1"
            min={fields.from}
            value={fields.to}
            onChange={(event) => type({ to: event.target.value })}
          />
        </div>
        <Button variant="primary" className="3xl:mt-1 3xl:h-control">
          {t("searchAction")}
        </Button>
      </form>
    </search>
  );
}
