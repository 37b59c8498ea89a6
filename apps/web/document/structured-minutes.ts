import type { MinutesBlock, StructuredMinutes } from "@rurove/api-client/resources/minutes";

/** What a change of the structure means for the items. */
export type ItemsChange =
  { addItem: string; like: string | null } | { item: string; field: string; value: string };

export const itemKeysIn = (blocks: readonly MinutesBlock[]): string[] =>
  blocks.flatMap((block) => {
    if (block.kind === "item") return block.document_key;
    if (block.kind === "table") return block.rows;
    return block.kind === "group" ? itemKeysIn(block.blocks) : [];
  });

/** Whether a title can be read and typed where the item stands: tables choose their columns. */
export const showsTitle = (blocks: readonly MinutesBlock[], key: string): boolean =>
  blocks.some((block) => {
    if (block.kind === "item") return block.document_key === key;
    if (block.kind === "table")
      return block.rows.includes(key) && block.columns.some(({ field }) => field === "title");
    return block.kind === "group" && showsTitle(block.blocks, key);
  });

/** What the column is called in which the title of a row is typed; null where the item has a field for it */
export const titleColumnOf = (blocks: readonly MinutesBlock[], key: string): string | null =>
  blocks
    .map((block) => {
      if (block.kind === "group") return titleColumnOf(block.blocks, key);
      if (block.kind !== "table" || !block.rows.includes(key)) return null;
      return block.columns.find(({ field }) => field === "title")?.label ?? null;
    })
    .find((label) => label !== null) ?? null;

export function removeItemFrom(blocks: readonly MinutesBlock[], key: string): MinutesBlock[] {
  return blocks.flatMap((block): MinutesBlock[] => {
    if (block.kind === "item") return block.document_key === key ? [] : [block];
    if (block.kind === "table") return [{ ...block, rows: block.rows.filter((row) => row !== key) }];
    return [block.kind === "group" ? { ...block, blocks: removeItemFrom(block.blocks, key) } : block];
  });
}

/** In the last table, where one is; it stands beside its like. */
export function addItemTo(blocks: readonly MinutesBlock[], key: string): MinutesBlock[] {
  const place = blocks.findLastIndex(({ kind }) => kind === "table");
  return place < 0
    ? [...blocks, { kind: "item", document_key: key }]
    : blocks.map((block, index) =>
        index === place && block.kind === "table" ? { ...block, rows: [...block.rows, key] } : block,
      );
}

/** Puts other blocks into one section. */
export const changeSection = (
  document: StructuredMinutes,
  key: string,
  change: Partial<StructuredMinutes["sections"][number]>,
): StructuredMinutes => ({
  ...document,
  sections: document.sections.map((section) => (section.key === key ? { ...section, ...change } : section)),
});
