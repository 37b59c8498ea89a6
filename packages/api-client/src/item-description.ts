import type { Locale } from "@rurove/desktop-contract/paths";
import { ITEM_FIELDS, type ItemField, type ItemFieldTexts } from "./item-fields";

type Words = Readonly<Record<Locale, string>>;

const STATED: Words = { ja: "議事録の記載", en: "From the minutes", vi: "Theo biên bản" };

/** Null: trackers aren't told. */
const LABELS: Readonly<Record<ItemField, Words | null>> = {
  owner_text: null,
  assignee_text: { ja: "担当者", en: "Assignee", vi: "Người phụ trách" },
  due_text: { ja: "期限", en: "Due", vi: "Thời hạn" },
  directed_to_text: null,
};

/** The details, and below them who and until when as the minutes say it: trackers have no field for such words. */
export function itemDescription(item: ItemFieldTexts & { detail: string | null }, language: string): string {
  const inLanguage = (words: Words) => words[language as Locale] ?? words.en;
  const lines = ITEM_FIELDS.flatMap((field) => {
    const [label, text] = [LABELS[field], item[field]];
    return label && text ? [`${inLanguage(label)}: ${text}`] : [];
  });
  const stated = lines.length > 0 && [inLanguage(STATED), ...lines].join("\n");
  return [item.detail, stated].filter(Boolean).join("\n\n");
}
