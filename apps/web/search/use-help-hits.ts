import { useEffect, useMemo, useState } from "react";
import { useLocale } from "use-intl";
import { type HelpSearch, type HelpSearchHit, loadHelpSearch } from "../help-articles";
import type { AppLocale } from "../lib/locales";

const MAX_HITS = 3;

/** Articles that fit what stands in the field; they don't wait for the service. */
export function useHelpHits(query: string): readonly HelpSearchHit[] {
  const locale = useLocale();
  const [loaded, setLoaded] = useState<{ locale: AppLocale; search: HelpSearch } | null>(null);
  useEffect(() => {
    let isCurrent = true;
    loadHelpSearch(locale).then(
      (search) => isCurrent && setLoaded({ locale, search }),
      // An update is replacing the scripts: meetings are found all the same.
      () => {},
    );
    return () => {
      isCurrent = false;
    };
  }, [locale]);
  const search = loaded?.locale === locale ? loaded.search : null;
  return useMemo(() => search?.(query, MAX_HITS) ?? [], [search, query]);
}
