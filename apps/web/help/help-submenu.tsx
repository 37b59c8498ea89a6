import { clsx } from "clsx";
import type { AppLocale } from "../lib/locales";
import { helpArticlePath } from "../lib/paths";
import { useTranslations } from "../messages";
import { MenuSeparator } from "../ui";
import type { ArticleGroup } from "./article-groups";
import { HelpLink } from "./help-link";

interface HelpSubmenuProps {
  locale: AppLocale;
  groups: readonly ArticleGroup[];
  /** In two columns there is no room for tall rows. */
  isDense: boolean;
  onChoose: () => void;
}

export function HelpSubmenu({ locale, groups, isDense, onChoose }: HelpSubmenuProps) {
  const t = useTranslations("help");
  const isGuide = groups.some(({ category }) => category);
  const row = clsx("phrase", isDense ? "min-h-7.5 py-1" : "min-h-9 py-1.75");
  return (
    <>
      <div className={clsx(isDense && "columns-2 gap-3")}>
        {groups.map(({ category, articles }, index) => (
          <section key={category} className={clsx("break-inside-avoid", index > 0 && "mt-2.5")}>
            {category && (
              <h3 className="px-2.5 py-1 font-semibold text-ink-600 text-xs">
                {t(`categories.${category}`)}
              </h3>
            )}
            {articles.map(({ slug, title }) => (
              <HelpLink key={slug} href={helpArticlePath(locale, slug)} onClick={onChoose} className={row}>
                {title}
              </HelpLink>
            ))}
          </section>
        ))}
      </div>
      {isGuide && (
        <>
          <MenuSeparator />
          <HelpLink href={`/${locale}/help`} isMarked onClick={onChoose} className={row}>
            {t("menu.allArticles")}
          </HelpLink>
        </>
      )}
    </>
  );
}
