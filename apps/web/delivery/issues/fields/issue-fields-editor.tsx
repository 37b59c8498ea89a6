import type { ExternalActionItem } from "@rurove/api-client/resources/external-actions";
import { useState } from "react";
import { useTranslations } from "../../../messages";
import { DateInput, Disclosure, FormField, Notice } from "../../../ui";
import { useIssueTracker } from "../issue-tracker-context";
import type { ItemDraft } from "../model/item-draft";
import { TRACKER_FIELD_SPECS, type TrackerFieldSpec, toValueList } from "../model/tracker-fields";
import { AssigneeField } from "./assignee-field";
import { CatalogSelect } from "./catalog-select";
import { CheckboxListField } from "./checkbox-list-field";
import { ParentIssueField } from "./parent-issue-field";
import { ReconciliationFields } from "./reconciliation-fields";

interface IssueFieldsEditorProps {
  item: ExternalActionItem;
  draft: ItemDraft;
  /** The fields that are asked for */
  missing: readonly string[];
  /** Other items of its type go out with other settings */
  isMixed: boolean;
  /** The row has said already why the item may be an earlier issue */
  isExplained: boolean;
  onDraft: (change: Partial<ItemDraft>) => void;
}

/** Chosen once for all items, and in the row itself */
const CHOSEN_ELSEWHERE: readonly TrackerFieldSpec["label"][] = ["targetProject", "issueType"];

/** What an issue is given beside the words of the minutes. */
export function IssueFieldsEditor({
  item,
  draft,
  missing,
  isMixed,
  isExplained,
  onDraft,
}: IssueFieldsEditorProps) {
  const t = useTranslations("connectors.execution");
  const { account, project, options, isLocked } = useIssueTracker();
  const kind = account.provider;
  const { config } = draft;

  const specs = TRACKER_FIELD_SPECS[kind].filter(({ label, hidden }) => {
    return !hidden && !CHOSEN_ELSEWHERE.includes(label);
  });
  const isOptional = ({ required, perItem }: TrackerFieldSpec) => !required && !perItem;
  const optional = specs.filter(isOptional);
  const [isToggled, setToggled] = useState<boolean | null>(null);
  const isAsked = ({ key }: TrackerFieldSpec) => toValueList(config[key]).length > 0 || missing.includes(key);

  const setField = (key: string, value: string | string[]) => {
    const { [key]: _, ...others } = config;
    onDraft({ config: value.length > 0 ? { ...others, [key]: value } : others });
  };

  const field = (spec: TrackerFieldSpec) => {
    const { key, catalog, control } = spec;
    const offered = catalog ? options && (options[catalog] ?? []) : undefined;
    const values = toValueList(config[key]);
    const [value = ""] = values;
    if (spec.hideWhenEmpty && offered?.length === 0 && !value) return null;
    const common = {
      label: t(spec.label, { kind }),
      disabled: isLocked || !project,
      error: missing.includes(key) ? t("requiredField") : undefined,
    };
    const onValue = (next: string | string[]) => setField(key, next);
    if (control === "issue")
      return <ParentIssueField key={key} {...common} value={value} onValue={onValue} />;
    if (control === "many")
      return <CheckboxListField key={key} {...common} values={values} options={offered} onValues={onValue} />;
    if (spec.perItem)
      return <AssigneeField key={key} {...common} value={value} options={offered} onValue={onValue} />;
    return (
      <FormField key={key} small label={common.label} error={common.error}>
        <CatalogSelect value={value} options={offered} disabled={common.disabled} onValue={onValue} />
      </FormField>
    );
  };

  return (
    <div className="flex flex-col gap-2">
      <div className="grid grid-cols-2 items-start gap-x-3 gap-y-2.5 md:grid-cols-4">
        {specs.filter(({ required }) => required).map(field)}
        <FormField small label={t("due")}>
          <DateInput
            controlSize="sm"
            className="max-sm:h-touch"
            value={draft.dueDate ?? ""}
            disabled={isLocked}
            onChange={({ target }) => onDraft({ dueDate: target.value || null })}
          />
        </FormField>
        {specs.filter(({ perItem }) => perItem).map(field)}
      </div>
      {optional.length > 0 && (
        <Disclosure
          title={t("optionalFields")}
          defaultOpen={isToggled ?? optional.some(isAsked)}
          onToggle={setToggled}
        >
          <div className="grid items-start gap-x-3 gap-y-2.5 pt-1 sm:grid-cols-2 md:grid-cols-3">
            {optional.map(field)}
          </div>
        </Disclosure>
      )}
      {(item.needs_reconciliation || missing.includes("reconciliation")) && (
        <ReconciliationFields draft={draft} missing={missing} isExplained={isExplained} onDraft={onDraft} />
      )}
      {/* Below the fields: it comes while one of them is being changed. */}
      {isMixed && <Notice tone="warn">{t("stickyMixed")}</Notice>}
    </div>
  );
}
