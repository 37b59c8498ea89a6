import { byItemField, ITEM_FIELDS, type ItemField } from "@rurove/api-client/item-fields";
import { isItemType, type MinutesProfile, sectionMeaning } from "@rurove/api-client/minutes-profiles";
import type { MinutesContent, MinutesItem, StructuredMinutes } from "@rurove/api-client/resources/minutes";
import { ITEM_TYPES, type ItemType } from "@rurove/desktop-contract/paths";
import { type BodyLine, readMinutesBody, writeMinutesBody } from "../../document/minutes-body";
import { itemKeysIn, removeItemFrom, showsTitle } from "../../document/structured-minutes";

/** Minutes while somebody corrects them. Every change gives a new one. */
export interface MinutesEdit {
  lines: readonly BodyLine[];
  document: StructuredMinutes | null;
  items: readonly MinutesItem[];
  /** The keys of items and sections that go with the next save. Until then they can be taken back as they were. */
  removed: readonly string[];
  /** The approved version that the member knows he is changing */
  revises: number | null;
}

export type ItemChange = Partial<Pick<MinutesItem, "title" | "detail" | ItemField>>;

export const beginEdit = ({ body_markdown, structured_content, items }: MinutesContent): MinutesEdit => ({
  lines: readMinutesBody(body_markdown),
  document: structured_content,
  items,
  removed: [],
  revises: null,
});

/** What is sent. Items are known to the service by the ids that they have in the version below. */
export function contentOf(edit: MinutesEdit, below: MinutesContent | null): MinutesContent {
  const { lines, document, items } = leftOf(edit);
  const ids = new Map(below?.items.map(({ document_key, id }) => [document_key, id]));
  return {
    body_markdown: writeCorrectedLines(lines),
    structured_content: document,
    items: items.map((item) => ({
      ...item,
      id: ids.get(item.document_key) ?? null,
      title: titleOf(item, document),
      detail: item.detail.trim(),
    })),
  };
}

/** The items that go, with their section or by themselves */
export function removedItems({ document, removed }: MinutesEdit): ReadonlySet<string> {
  const sections = document?.sections.filter(({ key }) => removed.includes(key)) ?? [];
  return new Set([...removed, ...sections.flatMap(({ blocks }) => itemKeysIn(blocks))]);
}

/** Without what has been removed */
export function leftOf(edit: MinutesEdit): MinutesEdit {
  const { document, items, removed } = edit;
  if (removed.length === 0) return edit;
  const gone = removedItems(edit);
  return {
    ...edit,
    removed: [],
    items: items.filter(({ document_key }) => !gone.has(document_key)),
    document: document && {
      ...document,
      sections: document.sections
        .filter(({ key }) => !removed.includes(key))
        .map((section) => ({ ...section, blocks: removed.reduce(removeItemFrom, section.blocks) })),
    },
  };
}

/** A table may have no column for titles: what its row says first then names it. */
function titleOf(item: MinutesItem, document: StructuredMinutes | null): string {
  const isTyped = !document || document.sections.some(({ blocks }) => showsTitle(blocks, item.document_key));
  const words = isTyped
    ? [item.title]
    : [item.title, item.detail, ...ITEM_FIELDS.map((field) => item[field])];
  return words.map((text) => text?.trim()).find(Boolean) ?? "";
}

/** A line that was emptied goes. */
export const writeCorrectedLines = (lines: readonly BodyLine[]): string =>
  writeMinutesBody(lines.filter((line) => !isEmptied(line)));

const isEmptied = ({ kind, text, before }: BodyLine): boolean =>
  (kind === "bullet" || kind === "paragraph") && text.trim() === "" && !/[：:]\s*$/.test(before);

/**
 * Whether saving would change anything. Asked with every key, so nothing is written out for it: lines and items are held
 * against those that the corrections began with.
 */
export function isChanged(changed: MinutesEdit, begun: MinutesEdit): boolean {
  const [edit, start] = [leftOf(changed), leftOf(begun)];
  const title = (item: MinutesItem, { document }: MinutesEdit) =>
    item.title.trim() || titleOf(item, document);
  const isSameItem = (one: MinutesItem, other: MinutesItem) =>
    one === other ||
    (one.document_key === other.document_key &&
      one.type === other.type &&
      title(one, edit) === title(other, start) &&
      one.detail.trim() === other.detail.trim() &&
      ITEM_FIELDS.every((field) => (one[field] || null) === (other[field] || null)));
  if (!isSameList(edit.items, start.items, isSameItem)) return true;
  if (edit.document || start.document)
    return (
      edit.document !== start.document && JSON.stringify(edit.document) !== JSON.stringify(start.document)
    );
  return !isSameList(ownLines(edit.lines), ownLines(start.lines), isSameLine);
}

const isSameList = <Entry>(
  one: readonly Entry[],
  other: readonly Entry[],
  isSame: (one: Entry, other: Entry) => boolean,
): boolean =>
  one.length === other.length && one.every((entry, index) => isSame(entry, other[index] as Entry));

export const isSameLine = (one: BodyLine, other: BodyLine): boolean =>
  one === other || (one.before === other.before && one.text === other.text && one.after === other.after);

/** Without what the service writes itself: the item sections */
const ownLines = (lines: readonly BodyLine[]) =>
  lines.filter((line) => !isWrittenByService(line) && !isEmptied(line));

/** The service gives new ids: they don't count. */
export const isSameContent = (one: MinutesContent, other: MinutesContent): boolean =>
  !isChanged(beginEdit(one), beginEdit(other));

export const isWrittenByService = ({ kind, text }: BodyLine): boolean =>
  kind === "kept" || kind === "blank" || (kind === "section" && isItemType(sectionMeaning(text)));

export const changeItem = (edit: MinutesEdit, documentKey: string, change: ItemChange): MinutesEdit =>
  withItem(edit, documentKey, (item) => ({ ...item, ...change }));

const withItem = (edit: MinutesEdit, documentKey: string, change: (item: MinutesItem) => MinutesItem) => ({
  ...edit,
  items: edit.items.map((item) => (item.document_key === documentKey ? change(item) : item)),
});

/** The types that have a field, in the order in which the fields are typed */
const TYPES_WITH: Readonly<Record<ItemField, readonly ItemType[]>> = {
  assignee_text: ["task"],
  due_text: ["task"],
  directed_to_text: ["open_question"],
  owner_text: ITEM_TYPES,
};
const TYPED = Object.keys(TYPES_WITH) as ItemField[];

export const fieldsOf = (type: ItemType): readonly ItemField[] =>
  TYPED.filter((field) => TYPES_WITH[field].includes(type));

/**
 * What the new type has no field for moves into the detail. It comes back when the type does: whoever goes through the
 * types by keyboard passes all of them.
 */
export const changeItemType = (
  edit: MinutesEdit,
  documentKey: string,
  type: ItemType,
  { fields: labels, colon }: MinutesProfile,
): MinutesEdit =>
  withItem(edit, documentKey, (item) => {
    const offered = fieldsOf(type);
    const details = item.detail ? item.detail.split("\n") : [];
    const moved: Partial<Record<ItemField, string | null>> = {};
    for (const field of offered) {
      const label = labels[field] + colon;
      const at = details.findIndex((line) => line.startsWith(label));
      if (item[field] || at < 0 || fieldsOf(item.type).includes(field)) continue;
      moved[field] = details.splice(at, 1)[0]?.slice(label.length) ?? null;
    }
    for (const field of ITEM_FIELDS) {
      if (offered.includes(field) || !item[field]) continue;
      details.push(`${labels[field]}${colon}${item[field]}`);
      moved[field] = null;
    }
    return { ...item, ...moved, type, detail: details.join("\n") };
  });

/** At the end of its group. Its key is a UUID that no other item of the minutes has. */
export function addItem(edit: MinutesEdit, type: ItemType, documentKey: string): MinutesEdit {
  const last = edit.items.findLastIndex((item) => item.type === type);
  const item: MinutesItem = {
    id: null,
    type,
    title: "",
    detail: "",
    ...byItemField(() => null),
    evidence_segment_ids: [],
    evidence_quotes: {},
    document_key: documentKey,
    source_section: null,
    no_source: false,
    saved: false,
  };
  return { ...edit, items: edit.items.toSpliced(last < 0 ? edit.items.length : last + 1, 0, item) };
}

export const remove = (edit: MinutesEdit, key: string): MinutesEdit => ({
  ...edit,
  removed: [...edit.removed, key],
});

export const takeBack = (edit: MinutesEdit, key: string): MinutesEdit => ({
  ...edit,
  removed: edit.removed.filter((other) => other !== key),
});

export const firstUntitled = (edit: MinutesEdit): MinutesItem | undefined => {
  const { items, document } = leftOf(edit);
  return items.find((item) => titleOf(item, document) === "");
};
