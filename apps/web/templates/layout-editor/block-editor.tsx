import { TrashIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { FormField, IconButton, Select } from "../../ui";
import { TOUCH } from "../editor-parts/editor-card";
import { type LayoutBlock, REPEAT_HEADING_ROLES } from "../format/flexible-template";
import { ColumnList } from "./column-list";
import { BLOCK_KINDS, type BlockEntry, turnBlock, turnGroup } from "./layout-draft";
import { NameField } from "./name-field";

interface BlockEditorProps {
  block: BlockEntry;
  sectionNumber: number;
  blockNumber: number;
  canRemove: boolean;
  bulletsBlocked: boolean;
  onChange: (block: BlockEntry, focus?: string) => void;
  onRemove: () => void;
}

const INNER_LAYOUTS = ["bullets", "table"] as const;

export function BlockEditor({
  block,
  sectionNumber,
  blockNumber,
  canRemove,
  bulletsBlocked,
  onChange,
  onRemove,
}: BlockEditorProps) {
  const t = useTranslations("settings.templateLayoutV2");
  const { id, value } = block;
  const names = { column: t("newColumn"), group: t("newGroup") };
  const hasColumns = value.kind === "table" || (value.kind === "repeat_group" && value.layout === "table");
  return (
    <div data-entry={id} className="flex flex-col gap-2 border-ink-200 border-t pt-2.5">
      <div className="flex items-center justify-between gap-2">
        <Select
          controlSize="sm"
          className="max-sm:h-touch"
          aria-label={t("layout")}
          value={value.kind}
          onChange={({ target }) => onChange(turnBlock(block, target.value as LayoutBlock["kind"], names))}
        >
          {BLOCK_KINDS.map((kind) => (
            <option
              key={kind}
              value={kind}
              disabled={kind === "bullets" && bulletsBlocked && value.kind !== "bullets"}
            >
              {t(`blockKinds.${kind}`)}
            </option>
          ))}
        </Select>
        {canRemove && (
          <IconButton
            label={t("removeBlock", { index: blockNumber, section: sectionNumber })}
            title={t("removeShort")}
            className={TOUCH}
            onClick={onRemove}
          >
            <TrashIcon />
          </IconButton>
        )}
      </div>
      {value.kind === "repeat_group" && (
        <div className="grid gap-2 sm:grid-cols-3">
          <FormField label={t("headingRole")} small>
            <Select
              controlSize="sm"
              className="max-sm:h-touch"
              value={value.heading_role}
              onChange={({ target }) =>
                onChange({
                  ...block,
                  value: { ...value, heading_role: target.value as (typeof REPEAT_HEADING_ROLES)[number] },
                })
              }
            >
              {REPEAT_HEADING_ROLES.map((role) => (
                <option key={role} value={role}>
                  {t(`headingRoles.${role}`)}
                </option>
              ))}
            </Select>
          </FormField>
          <FormField label={t("headingLabel")} small>
            <NameField
              className="max-sm:h-touch"
              value={value.heading_label}
              givenName={names.group}
              onName={(heading_label) => onChange({ ...block, value: { ...value, heading_label } })}
            />
          </FormField>
          <FormField label={t("innerLayout")} small>
            <Select
              controlSize="sm"
              className="max-sm:h-touch"
              value={value.layout}
              onChange={({ target }) =>
                onChange(turnGroup(block, target.value as (typeof INNER_LAYOUTS)[number], names))
              }
            >
              {INNER_LAYOUTS.map((layout) => (
                <option key={layout} value={layout}>
                  {t(`layouts.${layout}`)}
                </option>
              ))}
            </Select>
          </FormField>
        </div>
      )}
      {hasColumns && (
        <ColumnList
          columns={block.columns}
          onChange={(columns, focus) => onChange({ ...block, columns }, focus)}
        />
      )}
    </div>
  );
}
