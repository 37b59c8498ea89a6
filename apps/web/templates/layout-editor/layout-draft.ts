import type { FlexibleTemplate, LayoutBlock } from "../format/flexible-template";

/** In the order in which one of them is chosen */
export const BLOCK_KINDS = ["bullets", "table", "repeat_group"] as const satisfies LayoutBlock["kind"][];

/** A part of a layout while it is edited. What was removed stays, and can come back, until the template is saved. */
export interface DraftEntry<Value> {
  /** Lives in memory only */
  id: string;
  value: Value;
  deleted?: boolean;
}

export interface BlockEntry extends DraftEntry<LayoutBlock> {
  /** They outlast a change to bullets and back; those in the value don't count. */
  columns: readonly DraftEntry<string>[];
}

export interface SectionEntry extends DraftEntry<string> {
  blocks: readonly BlockEntry[];
}

export type MetadataEntry = DraftEntry<FlexibleTemplate["metadata"][number]>;

export interface LayoutDraft {
  title: string;
  metadata: readonly MetadataEntry[];
  sections: readonly SectionEntry[];
}

let lastId = 0;
export const newEntry = <Value>(value: Value): DraftEntry<Value> => ({ id: `layout-${++lastId}`, value });

export const newBlock = (value: LayoutBlock): BlockEntry => ({
  ...newEntry(value),
  columns: "columns" in value ? value.columns.map(newEntry) : [],
});

export const newSection = (title: string, blocks: readonly LayoutBlock[]): SectionEntry => ({
  ...newEntry(title),
  blocks: blocks.map(newBlock),
});

export const templateToLayoutDraft = ({ title, metadata, sections }: FlexibleTemplate): LayoutDraft => ({
  title,
  metadata: metadata.map(newEntry),
  sections: sections.map((section) => newSection(section.title, section.blocks)),
});

export const isLive = ({ deleted }: { deleted?: boolean }): boolean => !deleted;
const liveValues = <Value>(entries: readonly DraftEntry<Value>[]) =>
  entries.filter(isLive).map(({ value }) => value);

export const layoutDraftToTemplate = ({ title, metadata, sections }: LayoutDraft): FlexibleTemplate => ({
  version: 2,
  title,
  metadata: liveValues(metadata),
  sections: sections.filter(isLive).map(({ value, blocks }) => ({
    title: value,
    blocks: blocks.filter(isLive).map(writtenBlock),
  })),
});

function writtenBlock({ value, columns }: BlockEntry): LayoutBlock {
  if (value.kind === "bullets") return value;
  const isTable = value.kind === "table" || value.layout === "table";
  return { ...value, columns: isTable ? liveValues(columns) : [] };
}

/** The nearest entry on that side that wasn't removed */
export function nextLive<Entry extends DraftEntry<unknown>>(
  entries: readonly Entry[],
  entry: Entry,
  direction: 1 | -1,
): Entry | undefined {
  const live = entries.filter((other) => other === entry || isLive(other));
  return live[live.indexOf(entry) + direction];
}

export function swapWithNextLive<Entry extends DraftEntry<unknown>>(
  entries: readonly Entry[],
  entry: Entry,
  direction: 1 | -1,
): readonly Entry[] {
  const other = nextLive(entries, entry, direction);
  return other ? entries.map((each) => (each === entry ? other : each === other ? entry : each)) : entries;
}

export const changeEntry = <Entry extends DraftEntry<unknown>>(
  entries: readonly Entry[],
  id: string,
  changes: Partial<Entry>,
): readonly Entry[] => entries.map((entry) => (entry.id === id ? { ...entry, ...changes } : entry));

interface NewNames {
  column: string;
  group: string;
}

/** A table has a column at least. */
const withColumn = (columns: BlockEntry["columns"], name: string): BlockEntry["columns"] =>
  columns.some(isLive) ? columns : [...columns, newEntry(name)];

/** The block as another kind, with as much of it as the new one can hold. */
export function turnBlock(block: BlockEntry, kind: LayoutBlock["kind"], names: NewNames): BlockEntry {
  const { value, columns } = block;
  if (kind === value.kind) return block;
  if (kind === "bullets") return { ...block, value: { kind } };
  if (kind === "table")
    return { ...block, value: { kind, columns: [] }, columns: withColumn(columns, names.column) };
  const layout = value.kind === "table" ? "table" : "bullets";
  return { ...block, value: newGroup(names.group, layout) };
}

export function turnGroup(block: BlockEntry, layout: "bullets" | "table", names: NewNames): BlockEntry {
  if (block.value.kind !== "repeat_group") return block;
  const columns = layout === "table" ? withColumn(block.columns, names.column) : block.columns;
  return { ...block, value: { ...block.value, layout }, columns };
}

export const newGroup = (name: string, layout: "bullets" | "table" = "bullets"): LayoutBlock => ({
  kind: "repeat_group",
  heading_role: "topic",
  heading_label: name,
  layout,
  columns: [],
});
