import explained from "help-data:explained";
import type { AppLocale } from "../lib/locales";
import { helpArticlePath } from "../lib/paths";
import { messageAnchor } from "./message-anchor";

/** Where the help explains a message, named as in the catalogs; null where it has nothing to add. */
export function helpPathForMessage(locale: AppLocale, message: string): string | null {
  const slug = explained[message];
  return slug ? helpArticlePath(locale, slug, messageAnchor(message)) : null;
}
