import { useTranslations } from "../../../messages";
import { FormField, Select } from "../../../ui";
import { useIssueTracker } from "../issue-tracker-context";
import type { ItemDraft } from "../model/item-draft";

interface ReconciliationFieldsProps {
  draft: ItemDraft;
  missing: readonly string[];
  isExplained: boolean;
  onDraft: (change: Partial<ItemDraft>) => void;
}

/** Minutes drafted anew may mean what has an issue already: only the member can tell. */
export function ReconciliationFields({ draft, missing, isExplained, onDraft }: ReconciliationFieldsProps) {
  const t = useTranslations("connectors.execution");
  const { account, earlier, isLocked } = useIssueTracker();
  const kind = account.provider;
  const errorOf = (key: string) => (missing.includes(key) ? t("requiredField") : undefined);
  const issues = earlier.filter(({ state, external_id }) => state === "sent" && external_id);
  return (
    <div className="flex flex-col gap-2">
      {!isExplained && <p className="phrase text-ink-600 text-xs">{t("reconcileHelp", { kind })}</p>}
      <div className="grid gap-x-3 gap-y-2 sm:grid-cols-2">
        <FormField small label={t("reconcile", { kind })} error={errorOf("reconciliation")}>
          <Select
            controlSize="sm"
            className="max-sm:h-touch"
            value={draft.reconciliation ?? ""}
            disabled={isLocked}
            onChange={({ target }) =>
              onDraft({
                reconciliation: (target.value || null) as ItemDraft["reconciliation"],
                existingOutboxId: null,
              })
            }
          >
            <option value="">{t("select")}</option>
            <option value="existing">{t("existing", { kind })}</option>
            <option value="new">{t("newItem")}</option>
          </Select>
        </FormField>
        {draft.reconciliation === "existing" && (
          <FormField
            small
            label={t("existingIssue", { kind })}
            error={errorOf("existing_outbox_id")}
            hint={t("existingHelp", { kind })}
          >
            <Select
              controlSize="sm"
              className="max-sm:h-touch"
              value={draft.existingOutboxId ?? ""}
              disabled={isLocked}
              onChange={({ target }) => onDraft({ existingOutboxId: target.value || null })}
            >
              <option value="">{t("select")}</option>
              {issues.map(({ id, external_id, display }) => (
                <option key={id} value={id}>
                  {[external_id, display?.title].filter(Boolean).join(" ")}
                </option>
              ))}
            </Select>
          </FormField>
        )}
      </div>
    </div>
  );
}
