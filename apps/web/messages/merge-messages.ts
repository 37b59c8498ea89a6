import type { MessageCatalog } from "./catalog";

/** The base with the overlay's texts in place of its own; groups that the overlay doesn't name are shared. */
export function deepMergeMessages(base: MessageCatalog, overlay: MessageCatalog): MessageCatalog {
  const merged: Record<string, string | MessageCatalog> = { ...base };
  for (const [key, value] of Object.entries(overlay)) {
    const below = merged[key];
    merged[key] =
      typeof value === "string" ? value : deepMergeMessages(typeof below === "object" ? below : {}, value);
  }
  return merged;
}
