import { LOCALES } from "@rurove/desktop-contract/paths";

/** The path of a page that exists in every language, with the language in front. */
export const inEveryLocale = <Path extends string>(path: Path) =>
  `/:locale{${LOCALES.join("|")}}${path}` as `/:locale${Path}`;
