import type { Locale } from "@rurove/desktop-contract/paths";
import { LEGAL_NOTICE } from "@rurove/desktop-contract/settings";
import type { MessageBoxOptions } from "electron";

export const ABOUT_COPY: Record<Locale, { readonly menu: string; readonly ok: string }> = {
  ja: { menu: "RUROVE について", ok: "OK" },
  en: { menu: "About RUROVE", ok: "OK" },
  vi: { menu: "Giới thiệu RUROVE", ok: "OK" },
};

export const aboutBox = (locale: Locale, version: string): MessageBoxOptions => ({
  type: "info",
  title: ABOUT_COPY[locale].menu,
  message: `RUROVE ${version}`,
  detail: LEGAL_NOTICE,
  buttons: [ABOUT_COPY[locale].ok],
  noLink: true,
});
