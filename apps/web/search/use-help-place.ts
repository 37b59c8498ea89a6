import type { HelpSearchHit } from "../help-articles";
import { useTranslations } from "../messages";

/** The article's category, and the section of it that fits best. */
export function useHelpPlace(): (hit: HelpSearchHit) => string {
  const t = useTranslations("help.categories");
  return ({ category, sectionTitle }) => [t(category), sectionTitle].filter(Boolean).join(" › ");
}
