import { searchConnectorIssues } from "@rurove/api-client/resources/connectors";
import { useEffect, useState } from "react";
import { useTranslations } from "../../../messages";
import { useAnswer } from "../../../service/use-answer";
import { ComboBox } from "../../../ui";
import { useIssueTracker } from "../issue-tracker-context";

const SEARCH_AFTER_MS = 300;

interface ParentIssueFieldProps {
  label: string;
  /** An issue's key, "" without a parent */
  value: string;
  disabled: boolean;
  error?: string;
  onValue: (value: string) => void;
}

/** An issue is found by its title or key, or its key is simply typed. */
export function ParentIssueField({ label, value, disabled, error, onValue }: ParentIssueFieldProps) {
  const t = useTranslations("connectors.execution");
  const { account, folderId, project } = useIssueTracker();
  const kind = account.provider;
  const [isActive, setActive] = useState(false);
  const [query, setQuery] = useState(value);
  useEffect(() => {
    const timer = setTimeout(() => setQuery(value), SEARCH_AFTER_MS);
    return () => clearTimeout(timer);
  }, [value]);
  const found = useAnswer(isActive && project ? searchConnectorIssues : null, { projectId: folderId }, kind, {
    q: query,
    project,
    binding_id: account.binding_id,
  });
  const failed = found.isError ? t("issuesFailed", { kind }) : null;
  const isLoading = query !== value || found.isFetching;
  return (
    <ComboBox
      small
      label={label}
      value={value}
      inputValue={value}
      options={found.data?.issues ?? []}
      disabled={disabled}
      invalid={error !== undefined}
      message={error}
      note={failed ? { text: failed, failed: true } : null}
      placeholder="PROJ-123"
      emptyText={isLoading ? t("loadingIssues", { kind }) : (failed ?? t("noOptions"))}
      allowCustomValue
      onFocus={() => setActive(true)}
      onInputValue={(text) => onValue(text.trim() && text)}
      onChoose={(issue) => onValue(issue.value)}
      // An input method writes keys in full width, too.
      onCommit={(text) => onValue(text.normalize("NFKC").trim())}
    />
  );
}
