import type { GlossaryTerm } from "@rurove/api-client/resources/glossary";
import { clsx } from "clsx";
import { memo } from "react";
import { useLocale } from "use-intl";
import { languageName } from "../languages";
import { useTranslations } from "../messages";
import { Badge, Button, ResponsiveCell, ResponsiveRow } from "../ui";
import type { ListedTerm } from "./glossary-list";

interface TermRowProps extends ListedTerm {
  /** On a phone a folder's terms are a plain list: most of them have nothing but a word. */
  isFolder: boolean;
  error: string | null;
  /** Null for terms that belong elsewhere */
  actions: { onEdit: (term: GlossaryTerm) => void; onRemove: (term: GlossaryTerm) => void } | null;
}

/** Of 500 rows only those that change are drawn anew while somebody types above them. */
export const TermRow = memo(function TermRow({
  term,
  isOverridden,
  isWaiting,
  isFolder,
  error,
  actions,
}: TermRowProps) {
  const t = useTranslations("common.glossary");
  const locale = useLocale();
  const { translation, translation_language: language, description } = term;
  const stacked = isFolder && "max-sm:col-start-1! max-sm:col-end-2! max-sm:before:hidden!";
  const hidesEmpty = isFolder && "max-sm:hidden!";
  return (
    <ResponsiveRow
      data-entry={term.id}
      aria-busy={isWaiting || undefined}
      className={clsx(
        isWaiting && "text-ink-500",
        isFolder && "max-sm:grid-cols-[1fr_auto]! max-sm:gap-y-0.5!",
      )}
    >
      <ResponsiveCell
        kind="primary"
        className={clsx("wrap-anywhere max-md:font-medium max-md:text-md", stacked)}
      >
        {term.term}
      </ResponsiveCell>
      <ResponsiveCell
        label={t("columnReading")}
        className={clsx(
          "wrap-anywhere",
          stacked,
          isFolder && "max-sm:text-ink-600 max-sm:text-xs",
          !term.reading && hidesEmpty,
        )}
      >
        {term.reading ?? <Nothing />}
      </ResponsiveCell>
      <ResponsiveCell
        label={t("columnTranslation")}
        className={clsx("wrap-anywhere", stacked, !(translation || description || error) && hidesEmpty)}
      >
        {translation && (
          <span className="flex flex-wrap items-center gap-x-2">
            {translation}
            {language && <Badge>{languageName(locale, language)}</Badge>}
          </span>
        )}
        {description && <p className={translation ? "text-ink-600 text-xs" : undefined}>{description}</p>}
        {!translation && !description && <Nothing />}
        {error && (
          <p role="alert" className="phrase text-danger-600 text-xs">
            {error}
          </p>
        )}
      </ResponsiveCell>
      <ResponsiveCell className={clsx(stacked, term.scope === "project" && !isOverridden && hidesEmpty)}>
        <ScopeBadges source={term.source} isOverridden={isOverridden} />
      </ResponsiveCell>
      <ResponsiveCell
        kind="actions"
        className={clsx(
          isFolder &&
            "max-sm:col-start-2! max-sm:col-end-3! max-sm:row-span-4 max-sm:row-start-1! max-sm:self-center",
        )}
      >
        {actions && (
          <>
            <Button type="button" variant="ghost" size="sm" onClick={() => actions.onEdit(term)}>
              {t("edit")}
            </Button>
            <Button type="button" variant="ghost" size="sm" onClick={() => actions.onRemove(term)}>
              {t("delete")}
            </Button>
          </>
        )}
      </ResponsiveCell>
    </ResponsiveRow>
  );
});

function Nothing() {
  const t = useTranslations("common.glossary");
  return <span className="text-ink-500">{t("emptyValue")}</span>;
}

const SCOPES = {
  user: "scopeUser",
  project: "scopeProject",
  org: "scopeOrg",
  session: "scopeOrg",
} as const;

interface ScopeBadgesProps {
  source: GlossaryTerm["source"];
  isOverridden: boolean;
}

export function ScopeBadges({ source, isOverridden }: ScopeBadgesProps) {
  const t = useTranslations("common.glossary");
  return (
    <span className="flex flex-wrap gap-1.5">
      <Badge>{t(SCOPES[source])}</Badge>
      {isOverridden && <Badge tone="warn">{t("overridden")}</Badge>}
    </span>
  );
}
