import { useTranslations } from "../messages";
import { Pager } from "../ui";
import { pagesOf } from "./search-view";
import type { Finder } from "./use-finder";

export const hasPages = ({ pages }: Finder): boolean => pages !== null && pages.total > pages.limit;

interface SearchPagerProps {
  finder: Finder;
  onTurn: (offset: number) => void;
}

/** Nothing when all that was found is in sight */
export function SearchPager({ finder, onTurn }: SearchPagerProps) {
  const t = useTranslations("settings.search");
  const { pages, view } = finder;
  if (!pages || !hasPages(finder)) return null;
  const { total, limit } = pages;
  return (
    <Pager
      label={t("title")}
      page={Math.floor(view.offset / limit) + 1}
      pageCount={pagesOf(pages)}
      onTurn={(page) => onTurn((page - 1) * limit)}
      previousLabel={t("previous")}
      nextLabel={t("next")}
    >
      {view.offset + 1}–{Math.min(view.offset + limit, total)}
    </Pager>
  );
}
