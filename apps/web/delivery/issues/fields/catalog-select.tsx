import type { ConnectorChoice } from "@rurove/api-client/resources/connectors";
import type { ComponentProps } from "react";
import { useTranslations } from "../../../messages";
import { Select } from "../../../ui";

interface CatalogSelectProps extends Omit<ComponentProps<typeof Select>, "onChange" | "value"> {
  value: string;
  /** Undefined until the tracker has answered */
  options: readonly ConnectorChoice[] | undefined;
  emptyLabel?: string;
  /** Of a value that the tracker doesn't offer any more */
  valueLabel?: string;
  onValue: (value: string) => void;
}

/** One of what a tracker offers. A value of its own stays until the member chooses another one. */
export function CatalogSelect({
  value,
  options,
  emptyLabel,
  valueLabel,
  onValue,
  ...select
}: CatalogSelectProps) {
  const t = useTranslations("connectors.execution");
  const isOffered = options?.some((option) => option.value === value);
  return (
    <Select
      controlSize="sm"
      className="max-sm:h-touch"
      value={value}
      onChange={({ target }) => onValue(target.value)}
      {...select}
    >
      <option value="">{emptyLabel ?? t("select")}</option>
      {value && !isOffered && (
        <option value={value}>{valueLabel || t(options ? "currentChoice" : "loadingOptions")}</option>
      )}
      {options?.map((option) => (
        <option key={option.value} value={option.value}>
          {option.label}
        </option>
      ))}
    </Select>
  );
}
