import { TEMPLATE_LAYOUT_LIMITS } from "@rurove/api-client/resources/templates";
import { useRef, useState } from "react";
import { useTranslations } from "../../messages";
import { Button, useNextFocus } from "../../ui";
import { AddButton, EditorCard, MoveButtons } from "../editor-parts/editor-card";
import { RemovedEntry } from "../editor-parts/removed-entry";
import type { LayoutBlock } from "../format/flexible-template";
import { BlockEditor } from "./block-editor";
import {
  BLOCK_KINDS,
  type BlockEntry,
  changeEntry,
  isLive,
  newBlock,
  newGroup,
  nextLive,
  type SectionEntry,
  swapWithNextLive,
} from "./layout-draft";
import { NameField } from "./name-field";

interface LayoutSectionCardProps {
  section: SectionEntry;
  sections: readonly SectionEntry[];
  /** Among those that weren't removed */
  position: number;
  isActive: boolean;
  onActivate: () => void;
  onChange: (changes: Partial<SectionEntry>, focus?: string) => void;
  onReorder: (sections: readonly SectionEntry[]) => void;
}

export function LayoutSectionCard({
  section,
  sections,
  position,
  isActive,
  onActivate,
  onChange,
  onReorder,
}: LayoutSectionCardProps) {
  const t = useTranslations("settings.templateLayoutV2");
  const outline = useTranslations("settings.templateOutline");
  const { id, value: title, blocks } = section;
  const live = blocks.filter(isLive);
  const changeBlock = (blockId: string, changes: Partial<BlockEntry>, focus?: string) =>
    onChange({ blocks: changeEntry(blocks, blockId, changes) }, focus);
  return (
    <EditorCard entry={id} positions={[position]} isActive={isActive} onActivate={onActivate}>
      <div className="flex flex-wrap items-center gap-1">
        <NameField
          className="min-w-48 flex-1 font-semibold max-sm:h-touch max-sm:basis-full"
          aria-label={t("sectionTitle", { index: position + 1 })}
          placeholder={outline("sectionNamePlaceholder")}
          value={title}
          givenName={t("newSection")}
          onName={(value) => onChange({ value })}
        />
        <span className="ml-auto flex items-center">
          <MoveButtons
            upLabel={t("moveUp", { title })}
            downLabel={t("moveDown", { title })}
            canMove={(direction) => nextLive(sections, section, direction) !== undefined}
            onMove={(direction) => onReorder(swapWithNextLive(sections, section, direction))}
          />
          <Button
            type="button"
            variant="ghost"
            size="sm"
            className="max-sm:min-h-touch"
            aria-label={t("remove", { title })}
            disabled={sections.filter(isLive).length === 1}
            onClick={() => onChange({ deleted: true }, id)}
          >
            {t("removeShort")}
          </Button>
        </span>
      </div>
      {blocks.map((block) =>
        block.deleted ? (
          <RemovedEntry
            key={block.id}
            entry={block.id}
            name={t(`blockKinds.${block.value.kind}`)}
            onUndo={() => changeBlock(block.id, { deleted: false }, block.id)}
          />
        ) : (
          <BlockEditor
            key={block.id}
            block={block}
            sectionNumber={position + 1}
            blockNumber={live.indexOf(block) + 1}
            canRemove={live.length > 1}
            // Two of them would be one list.
            bulletsBlocked={([1, -1] as const).some(
              (direction) => nextLive(blocks, block, direction)?.value.kind === "bullets",
            )}
            onChange={(changes, focus) => changeBlock(block.id, changes, focus)}
            onRemove={() => changeBlock(block.id, { deleted: true }, block.id)}
          />
        ),
      )}
      <AddBlock
        isFull={live.length >= TEMPLATE_LAYOUT_LIMITS.blocks}
        bulletsBlocked={live.at(-1)?.value.kind === "bullets"}
        onAdd={(value) => {
          const added = newBlock(value);
          onChange({ blocks: [...blocks, added] }, added.id);
        }}
      />
    </EditorCard>
  );
}

interface AddBlockProps {
  isFull: boolean;
  bulletsBlocked: boolean;
  onAdd: (block: LayoutBlock) => void;
}

function AddBlock({ isFull, bulletsBlocked, onAdd }: AddBlockProps) {
  const t = useTranslations("settings.templateLayoutV2");
  const [isOpen, setOpen] = useState(false);
  const place = useRef<HTMLDivElement>(null);
  const focusNext = useNextFocus(place);
  const blockOf = (kind: LayoutBlock["kind"]): LayoutBlock => {
    if (kind === "bullets") return { kind };
    return kind === "table" ? { kind, columns: [t("newColumn")] } : newGroup(t("newGroup"));
  };
  return (
    <div ref={place}>
      {isOpen ? (
        <div
          data-entry="kinds"
          className="flex flex-wrap items-center gap-2 rounded-control bg-brand-soft px-3 py-2.5"
        >
          <span className="font-medium text-brand-700 text-xs">{t("addBlock")}</span>
          {BLOCK_KINDS.map((kind) => (
            <Button
              key={kind}
              type="button"
              size="sm"
              className="max-sm:min-h-touch"
              disabled={isFull || (kind === "bullets" && bulletsBlocked)}
              onClick={() => {
                setOpen(false);
                onAdd(blockOf(kind));
              }}
            >
              {t(`blockKinds.${kind}`)}
            </Button>
          ))}
        </div>
      ) : (
        <AddButton
          label={t("addBlock")}
          disabled={isFull}
          onAdd={() => {
            setOpen(true);
            focusNext("kinds");
          }}
        />
      )}
    </div>
  );
}
