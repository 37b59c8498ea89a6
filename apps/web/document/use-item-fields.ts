import { byItemField, type ItemField, type ItemFieldTexts } from "@rurove/api-client/item-fields";
import type { MinutesProfile } from "@rurove/api-client/minutes-profiles";
import { useTranslations } from "../messages";

/** In the order in which an item names them, each with its text in the catalog */
const TEXTS = {
  assignee_text: "itemAssignee",
  due_text: "fieldDue",
  directed_to_text: "fieldDirectedTo",
  owner_text: "itemOwner",
} as const satisfies Record<ItemField, string>;
const SHOWN = Object.keys(TEXTS) as ItemField[];

/**
 * What the fields of an item are called, and which of them say something. In minutes they speak the language of the
 * headings above them.
 */
export function useItemFields(profile?: MinutesProfile) {
  const t = useTranslations("common.review");
  const labels: Readonly<Record<ItemField, string>> =
    profile?.fields ?? byItemField((field) => t(TEXTS[field]));
  return {
    labels,
    filled: (item: ItemFieldTexts) =>
      SHOWN.flatMap((field) => {
        const value = item[field]?.trim();
        return value ? { label: labels[field], value } : [];
      }),
  };
}
