import type { ItemField, MinutesProfile } from "@rurove/api-client/minutes-profiles";
import type { MinutesItem } from "@rurove/api-client/resources/minutes";
import { useTranslations } from "../messages";

/** In the order in which an item names them */
const SHOWN: readonly ItemField[] = ["assignee_text", "due_text", "directed_to_text", "owner_text"];

/**
 * What the fields of an item are called, and which of them say something. In minutes they speak the language of the
 * headings above them.
 */
export function useItemFields(profile?: MinutesProfile) {
  const t = useTranslations("common.review");
  const labels: Readonly<Record<ItemField, string>> = profile?.fields ?? {
    owner_text: t("itemOwner"),
    assignee_text: t("itemAssignee"),
    due_text: t("fieldDue"),
    directed_to_text: t("fieldDirectedTo"),
  };
  return {
    labels,
    filled: (item: Pick<MinutesItem, ItemField>) =>
      SHOWN.flatMap((field) => {
        const value = item[field]?.trim();
        return value ? { label: labels[field], value } : [];
      }),
  };
}
