/**
 * What minutes may know of an item besides its title and details, in the order in which texts name it. For a new one the
 * compiler asks wherever something has to be decided; the rest follows.
 */
export const ITEM_FIELDS = ["owner_text", "assignee_text", "due_text", "directed_to_text"] as const;
export type ItemField = (typeof ITEM_FIELDS)[number];

/** In the words of the minutes; null where nobody mentioned it. */
export type ItemFieldTexts = Record<ItemField, string | null>;

/** A record of all fields. */
export const byItemField = <Value>(valueFor: (field: ItemField) => Value) =>
  Object.fromEntries(ITEM_FIELDS.map((field) => [field, valueFor(field)])) as Record<ItemField, Value>;
