import type { Locale } from "@rurove/desktop-contract/paths";
import { LEGAL_NOTICE } from "@rurove/desktop-contract/settings";
import type { MessageBoxOptions } from "electron";
import { TEXTS } from "../texts";

export const aboutBox = (locale: Locale, version: string): MessageBoxOptions => ({
  type: "info",
  title: TEXTS[locale].about.title,
  message: `RUROVE ${version}`,
  detail: LEGAL_NOTICE,
  buttons: [TEXTS[locale].about.ok],
  noLink: true,
});
