import { TEMPLATE_LAYOUT_LIMITS } from "@rurove/api-client/resources/templates";
import { ChevronLeftIcon, ChevronRightIcon, TrashIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { IconButton } from "../../ui";
import { AddButton, TOUCH } from "../editor-parts/editor-card";
import { RemovedEntry } from "../editor-parts/removed-entry";
import { changeEntry, type DraftEntry, isLive, newEntry, nextLive, swapWithNextLive } from "./layout-draft";
import { NameField } from "./name-field";

type Columns = readonly DraftEntry<string>[];

interface ColumnListProps {
  columns: Columns;
  onChange: (columns: Columns, focus?: string) => void;
}

/** The columns of a table, from left to right. */
export function ColumnList({ columns, onChange }: ColumnListProps) {
  const t = useTranslations("settings.templateLayoutV2");
  const live = columns.filter(isLive);
  const add = () => {
    const added = newEntry(t("newColumn"));
    onChange([...columns, added], added.id);
  };
  return (
    <div className="@container flex flex-col gap-1.5">
      <p className="text-ink-600 text-xs">{t("columns")}</p>
      <ol className="grid gap-x-4 gap-y-1.5 @min-[28rem]:grid-cols-2">
        {columns.map((column) => {
          const { id, value, deleted } = column;
          if (deleted)
            return (
              <li key={id}>
                <RemovedEntry
                  entry={id}
                  name={value}
                  onUndo={() => onChange(changeEntry(columns, id, { deleted: false }), id)}
                />
              </li>
            );
          const index = live.indexOf(column) + 1;
          const move = (direction: 1 | -1) => ({
            className: TOUCH,
            disabled: !nextLive(columns, column, direction),
            onClick: () => onChange(swapWithNextLive(columns, column, direction)),
          });
          return (
            <li key={id} data-entry={id} className="flex items-center">
              <span className="num w-4 flex-none text-ink-600 text-xs">{index}</span>
              <NameField
                className="min-w-0 flex-1 max-sm:h-touch"
                aria-label={t("column", { index })}
                value={value}
                givenName={t("newColumn")}
                onName={(name) => onChange(changeEntry(columns, id, { value: name }))}
              />
              <IconButton size="sm" label={t("moveColumnUp", { index })} {...move(-1)}>
                <ChevronLeftIcon />
              </IconButton>
              <IconButton size="sm" label={t("moveColumnDown", { index })} {...move(1)}>
                <ChevronRightIcon />
              </IconButton>
              <IconButton
                size="sm"
                label={t("removeColumn", { index })}
                className={TOUCH}
                disabled={live.length === 1}
                onClick={() => onChange(changeEntry(columns, id, { deleted: true }), id)}
              >
                <TrashIcon />
              </IconButton>
            </li>
          );
        })}
      </ol>
      <div>
        <AddButton
          label={t("addColumn")}
          disabled={live.length >= TEMPLATE_LAYOUT_LIMITS.columns}
          onAdd={add}
        />
      </div>
    </div>
  );
}
