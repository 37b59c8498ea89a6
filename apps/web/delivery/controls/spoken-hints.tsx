import { ITEM_FIELDS, type ItemField, type ItemFieldTexts } from "@rurove/api-client/item-fields";
import { useTranslations } from "../../messages";

/** Null: no tracker asks for it. */
const TEXTS = {
  owner_text: null,
  assignee_text: "spokenAssignee",
  due_text: "spokenDue",
  directed_to_text: null,
} as const satisfies Record<ItemField, string | null>;

/** What the minutes say about who and when. It fills no field: names and dates are as they were spoken. */
export function SpokenHints({ item }: { item: ItemFieldTexts }) {
  const t = useTranslations("connectors.execution");
  const hints = ITEM_FIELDS.flatMap((field) => {
    const [text, value] = [TEXTS[field], item[field]];
    return text && value ? [t(text, { value })] : [];
  });
  if (hints.length === 0) return null;
  return (
    <p className="wrap-anywhere text-ink-600 text-xs">
      {t("spokenLead")}
      {hints.join(t("spokenSeparator"))}
    </p>
  );
}
