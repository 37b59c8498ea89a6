import { ITEM_FIELDS, type ItemFieldTexts } from "@rurove/api-client/item-fields";
import { profileOfLanguage } from "@rurove/api-client/minutes-profiles";
import type { MinutesItem } from "@rurove/api-client/resources/minutes";
import { itemHeadingOf, itemTypes } from "../vocabulary";
import { plainStyleOf } from "./plain-style";

interface ItemsTextParts {
  detail: boolean;
  fields: boolean;
}

type CopiedItem = Pick<MinutesItem, "type" | "title"> & ItemFieldTexts & { detail: string | null };

/** Items as plain text, for mails and chats. */
export function formatItemsText(
  view: { session_title: string; minutes_language: string },
  items: readonly CopiedItem[],
  parts: ItemsTextParts,
): string {
  const profile = profileOfLanguage(view.minutes_language);
  const style = plainStyleOf(view.minutes_language);

  const linesOf = (item: CopiedItem): string[] => {
    const details = item.detail ? item.detail.trim().split("\n") : [];
    const fields = ITEM_FIELDS.flatMap((field) => {
      const value = item[field]?.trim();
      return value ? `${profile.fields[field]}${profile.colon}${value}` : [];
    });
    return [
      `${style.bullet}${item.title}`,
      ...(parts.detail ? details.map((line) => (style.indent + line.trim()).trimEnd()) : []),
      ...(parts.fields && fields.length > 0 ? [style.indent + fields.join(style.separator)] : []),
    ];
  };
  const sections = itemTypes.flatMap((type) => {
    const own = items.filter((item) => item.type === type);
    return own.length > 0
      ? ["", style.section(itemHeadingOf(profile, type)), ...own.flatMap((item) => linesOf(item))]
      : [];
  });
  return [view.session_title, ...sections].join("\n");
}
