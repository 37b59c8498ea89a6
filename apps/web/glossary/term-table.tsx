import type { GlossaryTerm } from "@rurove/api-client/resources/glossary";
import { useSteadyActions } from "../lib/use-steady-actions";
import { useTranslations } from "../messages";
import { ResponsiveHeaderCell, ResponsiveTable, ResponsiveTableBody, ResponsiveTableHead } from "../ui";
import { EditedTermRow } from "./edited-term-row";
import type { ListedTerm } from "./glossary-list";
import { type FolderId, scopeOf } from "./glossary-place";
import { TermRow } from "./term-row";
import type { GlossaryEditing } from "./use-glossary";

interface TermTableProps {
  terms: readonly ListedTerm[];
  glossary: GlossaryEditing;
  folderId: FolderId;
  onEdit: (term: GlossaryTerm) => void;
  /** What has the focus when the last term was deleted */
  addEntry: string;
}

export function TermTable({ terms, glossary, folderId, onEdit, addEntry }: TermTableProps) {
  const t = useTranslations("common.glossary");
  const { edited, rowError } = glossary;
  const isEditable = ({ term, isOverridden, isWaiting }: ListedTerm) =>
    term.scope === scopeOf(folderId) && !isOverridden && !isWaiting;
  const actions = useSteadyActions({
    onEdit,
    onRemove(term: GlossaryTerm) {
      const own = terms.filter(isEditable).map((listed) => listed.term.id);
      const place = own.indexOf(term.id);
      void glossary.remove(term, own[place + 1] ?? own[place - 1] ?? addEntry);
    },
  });
  return (
    <div className="-mx-4 sm:-mx-6">
      <ResponsiveTable label={t("tableLabel")} minWidth={640}>
        <ResponsiveTableHead>
          <ResponsiveHeaderCell>{t("columnTerm")}</ResponsiveHeaderCell>
          <ResponsiveHeaderCell>{t("columnReading")}</ResponsiveHeaderCell>
          <ResponsiveHeaderCell>{t("columnTranslation")}</ResponsiveHeaderCell>
          <ResponsiveHeaderCell>{t("columnScope")}</ResponsiveHeaderCell>
          <ResponsiveHeaderCell>
            <span className="sr-only">{t("columnActions")}</span>
          </ResponsiveHeaderCell>
        </ResponsiveTableHead>
        <ResponsiveTableBody>
          {terms.map((listed) => {
            const { term } = listed;
            return term.id === edited?.term.id ? (
              <EditedTermRow
                key={edited.key}
                listed={listed}
                saving={edited.saving}
                glossary={glossary}
                folderId={folderId}
              />
            ) : (
              <TermRow
                key={term.id}
                {...listed}
                isFolder={folderId !== undefined}
                error={rowError?.id === term.id ? rowError.text : null}
                actions={isEditable(listed) ? actions : null}
              />
            );
          })}
        </ResponsiveTableBody>
      </ResponsiveTable>
    </div>
  );
}
