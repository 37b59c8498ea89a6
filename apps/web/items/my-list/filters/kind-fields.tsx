import { ITEM_TYPES } from "@rurove/desktop-contract/paths";
import { useTranslations } from "../../../messages";
import { FormField, Select } from "../../../ui";
import { FolderOptions } from "../../list/folder-options";
import type { MyListView } from "../my-list-view";
import type { MyList } from "../use-my-list";

/** Of which type, and from which folder */
export function KindFields({ list, small = false }: { list: MyList; small?: boolean }) {
  const { view, change, folders } = list;
  const t = useTranslations("common");
  const controlSize = small ? "sm" : "md";
  return (
    <>
      <FormField label={t("myList.filter.type")} small={small}>
        <Select
          controlSize={controlSize}
          value={view.type}
          onChange={({ target }) => change({ type: target.value as MyListView["type"] })}
        >
          <option value="">{t("myList.filter.allTypes")}</option>
          {ITEM_TYPES.map((type) => (
            <option key={type} value={type}>
              {t(`items.type.${type}`)}
            </option>
          ))}
        </Select>
      </FormField>
      <FormField label={t("myList.filter.folder")} small={small}>
        <Select
          controlSize={controlSize}
          value={view.folder}
          onChange={({ target }) => change({ folder: target.value })}
        >
          <FolderOptions folders={folders} allLabel={t("myList.filter.allFolders")} />
        </Select>
      </FormField>
    </>
  );
}
