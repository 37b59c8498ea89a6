import type { ConnectorChoice } from "@rurove/api-client/resources/connectors";
import { useState } from "react";
import { useTranslations } from "../../../messages";
import { ComboBox } from "../../../ui";

interface AssigneeFieldProps {
  label: string;
  /** "" for nobody */
  value: string;
  /** Undefined until the tracker has answered */
  options: readonly ConnectorChoice[] | undefined;
  disabled: boolean;
  error?: string;
  onValue: (value: string) => void;
}

/** Somebody is found by name. A name that is nobody's changes nothing. */
export function AssigneeField({ label, value, options, disabled, error, onValue }: AssigneeFieldProps) {
  const t = useTranslations("connectors.execution");
  const [typed, setTyped] = useState<string | null>(null);
  const chosen = options?.find((option) => option.value === value);
  const chosenLabel = value && (chosen?.label ?? t(options ? "currentChoice" : "loadingOptions"));
  const isUnknown = value !== "" && !chosen;
  return (
    <ComboBox
      small
      label={label}
      value={value}
      inputValue={typed ?? chosenLabel}
      options={[...(isUnknown ? [{ value, label: chosenLabel }] : []), ...(options ?? [])]}
      disabled={disabled}
      invalid={error !== undefined}
      message={error}
      placeholder={t("select")}
      emptyText={t("noOptions")}
      onInputValue={setTyped}
      onChoose={(option) => {
        setTyped(null);
        onValue(option.value);
      }}
      onBlur={(text) => {
        setTyped(null);
        if (text.trim() === "" && value) onValue("");
      }}
    />
  );
}
