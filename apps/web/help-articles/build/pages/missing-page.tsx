import { HELP_CATEGORIES } from "../../categories";
import type { HelpContext } from "./help-context";

/** For an address that leads nowhere: what can be the reason, and where the articles are. */
export const MissingPage = ({ help: { locale, t } }: { help: HelpContext }) => (
  <>
    <h1>{t("common.pageStatus.notFoundTitle")}</h1>
    <p className="summary">{t("common.pageStatus.missingPageBody")}</p>
    <ul className="articles">
      {Object.keys(HELP_CATEGORIES).map((category) => (
        <li key={category}>
          <a href={`/${locale}/help/category/${category}`}>{t(`help.categories.${category}`)}</a>
          <p>{t(`help.categoryDescriptions.${category}`)}</p>
        </li>
      ))}
    </ul>
  </>
);
