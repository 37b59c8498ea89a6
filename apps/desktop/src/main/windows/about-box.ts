import type { Locale } from "@rurove/desktop-contract/paths";
import { LEGAL_NOTICE } from "@rurove/desktop-contract/settings";
import { SHELL_TEXTS } from "@rurove/web/messages/shell-texts.ts";
import type { MessageBoxOptions } from "electron";

export const aboutBox = (locale: Locale, version: string): MessageBoxOptions => ({
  type: "info",
  title: SHELL_TEXTS[locale].about.title,
  message: `RUROVE ${version}`,
  detail: LEGAL_NOTICE,
  buttons: [SHELL_TEXTS[locale].about.ok],
  noLink: true,
});
