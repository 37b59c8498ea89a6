import { TEMPLATE_LAYOUT_LIMITS } from "@rurove/api-client/resources/templates";
import { TrashIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { FormField, IconButton, Select } from "../../ui";
import { AddButton, EditorCard, MoveButtons, TOUCH } from "../editor-parts/editor-card";
import { RemovedEntry } from "../editor-parts/removed-entry";
import { LAYOUT_METADATA_KINDS } from "../format/flexible-template";
import { HEAD_POSITION } from "../preview/template-preview";
import {
  changeEntry,
  isLive,
  type LayoutDraft,
  type MetadataEntry,
  newEntry,
  nextLive,
  swapWithNextLive,
} from "./layout-draft";
import { NameField } from "./name-field";
import type { ChangeLayout } from "./template-layout-editor";

interface HeadCardProps {
  draft: LayoutDraft;
  change: ChangeLayout;
  isActive: boolean;
  onActivate: () => void;
}

/** The title of the minutes, and what they say about the meeting below it. */
export function HeadCard({ draft, change, ...card }: HeadCardProps) {
  const t = useTranslations("settings.templateLayoutV2");
  const { title, metadata } = draft;
  const live = metadata.filter(isLive);
  const add = () => {
    const added: MetadataEntry = newEntry({ label: t("newMetadata"), kind: "custom" });
    change({ metadata: [...metadata, added] }, added.id);
  };
  return (
    <EditorCard entry="head" positions={[HEAD_POSITION]} {...card}>
      <h4 className="font-semibold">{t("headCard")}</h4>
      <FormField label={t("documentTitle")} small>
        <NameField className="max-sm:h-touch" value={title} onName={(next) => change({ title: next })} />
      </FormField>
      {metadata.map((entry) => {
        const { id, value, deleted } = entry;
        const update = (changes: Partial<MetadataEntry>, focus?: string) =>
          change({ metadata: changeEntry(metadata, id, changes) }, focus);
        if (deleted)
          return (
            <RemovedEntry
              key={id}
              entry={id}
              name={value.label}
              onUndo={() => update({ deleted: false }, id)}
            />
          );
        const index = live.indexOf(entry) + 1;
        return (
          <div key={id} data-entry={id} className="flex items-center gap-2 max-sm:flex-wrap">
            <NameField
              className="min-w-0 flex-1 max-sm:h-touch max-sm:min-w-32"
              aria-label={t("metadataItem", { index })}
              value={value.label}
              givenName={t("newMetadata")}
              isTaken={live.some((other) => other !== entry && other.value.label === value.label)}
              onName={(label) => update({ value: { ...value, label } })}
            />
            <span className="min-w-0 flex-1">
              <Select
                controlSize="sm"
                className="w-full truncate max-sm:h-touch"
                aria-label={t("metadataKind", { index })}
                value={value.kind}
                onChange={({ target }) =>
                  update({
                    value: { ...value, kind: target.value as (typeof LAYOUT_METADATA_KINDS)[number] },
                  })
                }
              >
                {LAYOUT_METADATA_KINDS.map((kind) => (
                  <option key={kind} value={kind}>
                    {t(`metadataKinds.${kind}`)}
                  </option>
                ))}
              </Select>
            </span>
            <span className="ml-auto flex">
              <MoveButtons
                upLabel={t("moveUp", { title: value.label })}
                downLabel={t("moveDown", { title: value.label })}
                canMove={(direction) => nextLive(metadata, entry, direction) !== undefined}
                onMove={(direction) => change({ metadata: swapWithNextLive(metadata, entry, direction) })}
              />
              <IconButton
                label={t("remove", { title: value.label })}
                className={TOUCH}
                onClick={() => update({ deleted: true }, id)}
              >
                <TrashIcon />
              </IconButton>
            </span>
          </div>
        );
      })}
      <div>
        <AddButton
          label={t("addMetadata")}
          disabled={live.length >= TEMPLATE_LAYOUT_LIMITS.metadata}
          onAdd={add}
        />
      </div>
    </EditorCard>
  );
}
