import type { ProjectSummary } from "@rurove/api-client/resources/projects";
import { useTranslations } from "../../../messages";
import { DateInput, FormField, Select } from "../../../ui";
import { FolderOptions } from "../../list/folder-options";
import { ListFilterSheet } from "../../list/list-filter-sheet";
import { EVERY_ITEM, type ItemsView } from "../items-view";
import type { ItemsSearch } from "../use-items-search";

interface FilterItemsSheetProps extends Pick<ItemsSearch, "change"> {
  view: ItemsView;
  folders: readonly ProjectSummary[];
  /** Null while it isn't known */
  total: number | null;
  returnFocus: HTMLElement | null;
  onClose: () => void;
}

export function FilterItemsSheet({
  view,
  change,
  folders,
  total,
  returnFocus,
  onClose,
}: FilterItemsSheetProps) {
  const t = useTranslations("common");
  const { tab, ...all } = EVERY_ITEM;
  return (
    <ListFilterSheet
      q={view.q}
      onSearch={(q) => change({ q }, "replace")}
      searchLabel={t("items.searchLabel")}
      searchPlaceholder={t("items.searchPlaceholder")}
      total={total}
      onClear={() => change(all)}
      returnFocus={returnFocus}
      onClose={onClose}
    >
      <FormField label={t("items.folderFilter")}>
        <Select value={view.folder} onChange={(event) => change({ folder: event.target.value })}>
          <FolderOptions folders={folders} allLabel={t("items.allFolders")} />
        </Select>
      </FormField>
      <fieldset>
        <legend className="mb-1.5 font-semibold">{t("myList.expand.meetingDate")}</legend>
        <div className="grid grid-cols-2 gap-3">
          <FormField label={t("items.dateFrom")} small>
            <DateInput
              max={view.to}
              value={view.from}
              onChange={(event) => change({ from: event.target.value })}
            />
          </FormField>
          <FormField label={t("items.dateTo")} small>
            <DateInput
              min={view.from}
              value={view.to}
              onChange={(event) => change({ to: event.target.value })}
            />
          </FormField>
        </div>
      </fieldset>
    </ListFilterSheet>
  );
}
