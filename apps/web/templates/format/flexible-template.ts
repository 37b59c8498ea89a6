import { TEMPLATE_LAYOUT_LIMITS } from "@rurove/api-client/resources/templates";

export const FLEXIBLE_TEMPLATE_MARKER = "<!-- meeting-template:flexible-v2 -->";
/** Of an older form: still read, never written. */
export const FLEXIBLE_V1_TEMPLATE_MARKER = "<!-- meeting-template:flexible-v1 -->";

export const LAYOUT_METADATA_KINDS = ["date_time", "meeting_name", "participants", "custom"] as const;
export const REPEAT_HEADING_ROLES = ["topic", "party", "custom"] as const;
/** The characters that would end a line or a cell where labels are written. */
export const LAYOUT_LABEL_PATTERN = new RegExp(
  `^(?=\\s*\\S)[^\\r\\n<>|]{1,${TEMPLATE_LAYOUT_LIMITS.labelLength}}$`,
);

export type LayoutBlock =
  | { kind: "bullets" }
  | { kind: "table"; columns: string[] }
  | {
      /** Repeats once per topic, per person or team, or per something else */
      kind: "repeat_group";
      heading_role: (typeof REPEAT_HEADING_ROLES)[number];
      heading_label: string;
      layout: "bullets" | "table";
      /** Empty unless the layout is a table */
      columns: string[];
    };

/** A template that describes the layout of the minutes instead of their text. */
export interface FlexibleTemplate {
  version: 2;
  title: string;
  metadata: { label: string; kind: (typeof LAYOUT_METADATA_KINDS)[number] }[];
  sections: { title: string; blocks: LayoutBlock[] }[];
}

type Plain = Record<string, unknown>;
const isPlain = (value: unknown): value is Plain =>
  typeof value === "object" && value !== null && !Array.isArray(value);
const isText = (value: unknown): value is string => typeof value === "string";
const isOneOf = (list: readonly string[], value: unknown): boolean => list.includes(value as string);
const isListOf = <T>(value: unknown, test: (entry: unknown) => entry is T): value is T[] =>
  Array.isArray(value) && value.every(test);

export const isLayoutLabel = (value: unknown): value is string =>
  isText(value) && LAYOUT_LABEL_PATTERN.test(value);

/** The shape alone: an editor also shows what breaks a limit for a moment. */
export function isLayoutBlock(value: unknown): value is LayoutBlock {
  if (!isPlain(value)) return false;
  const { kind, columns, layout } = value;
  if (kind === "bullets") return true;
  if (!isListOf(columns, isText)) return false;
  if (kind === "table") return true;
  return (
    kind === "repeat_group" &&
    isOneOf(REPEAT_HEADING_ROLES, value.heading_role) &&
    isText(value.heading_label) &&
    (layout === "table" || (layout === "bullets" && columns.length === 0))
  );
}

const isMetadata = (value: unknown): value is FlexibleTemplate["metadata"][number] =>
  isPlain(value) && isText(value.label) && isOneOf(LAYOUT_METADATA_KINDS, value.kind);

const isSection = (value: unknown): value is FlexibleTemplate["sections"][number] =>
  isPlain(value) && isText(value.title) && isListOf(value.blocks, isLayoutBlock);

const hasTemplateShape = (value: unknown): value is FlexibleTemplate =>
  isPlain(value) &&
  value.version === 2 &&
  isText(value.title) &&
  isListOf(value.metadata, isMetadata) &&
  isListOf(value.sections, isSection);

const isWithin = (count: number, min: number, max: number) => count >= min && count <= max;

const hasSoundBlocks = (blocks: readonly LayoutBlock[]): boolean =>
  isWithin(blocks.length, 1, TEMPLATE_LAYOUT_LIMITS.blocks) &&
  blocks.every((block, index) => {
    if (block.kind === "bullets") return blocks[index - 1]?.kind !== "bullets";
    if (block.kind === "repeat_group" && !isLayoutLabel(block.heading_label)) return false;
    const isTable = block.kind === "table" || block.layout === "table";
    return (
      block.columns.every(isLayoutLabel) &&
      (!isTable || isWithin(block.columns.length, 1, TEMPLATE_LAYOUT_LIMITS.columns))
    );
  });

/** Whether a layout may be saved. */
export function isFlexibleTemplate(value: unknown): value is FlexibleTemplate {
  if (!hasTemplateShape(value)) return false;
  const { title, metadata, sections } = value;
  return (
    isLayoutLabel(title) &&
    metadata.length <= TEMPLATE_LAYOUT_LIMITS.metadata &&
    metadata.every(({ label }) => isLayoutLabel(label)) &&
    new Set(metadata.map(({ label }) => label)).size === metadata.length &&
    isWithin(sections.length, 1, TEMPLATE_LAYOUT_LIMITS.sections) &&
    sections.every((section) => isLayoutLabel(section.title) && hasSoundBlocks(section.blocks))
  );
}

/** What follows the marker line; null for every other text. */
function readDocument(text: string): unknown {
  const [marker, ...lines] = text.replace(/^\uFEFF/, "").split(/\r?\n/);
  if (marker?.trim() !== FLEXIBLE_TEMPLATE_MARKER) return null;
  try {
    return JSON.parse(lines.join("\n"));
  } catch {
    return null;
  }
}

/** For editors and previews: takes a layout that can't be saved yet. */
export function parseFlexibleTemplate(text: string): FlexibleTemplate | null {
  const document = readDocument(text);
  return hasTemplateShape(document) ? document : null;
}

export function loadFlexibleTemplate(text: string): FlexibleTemplate | null {
  const document = readDocument(text);
  return isFlexibleTemplate(document) ? document : null;
}

export const serializeFlexibleTemplate = (template: FlexibleTemplate): string =>
  `${FLEXIBLE_TEMPLATE_MARKER}\n${JSON.stringify(template)}`;

export const hasFlexibleTemplateMarker = (text: string): boolean =>
  text.includes(FLEXIBLE_TEMPLATE_MARKER) || text.includes(FLEXIBLE_V1_TEMPLATE_MARKER);

/** Whoever declares a layout must have written one; of an outline only its editor can tell. */
export const isSavableTemplate = (text: string): boolean =>
  !text.includes(FLEXIBLE_TEMPLATE_MARKER) || loadFlexibleTemplate(text) !== null;
