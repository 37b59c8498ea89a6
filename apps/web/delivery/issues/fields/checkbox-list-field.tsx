import type { ConnectorChoice } from "@rurove/api-client/resources/connectors";
import { clsx } from "clsx";
import { useId } from "react";
import { useTranslations } from "../../../messages";
import { Checkbox } from "../../../ui";

interface CheckboxListFieldProps {
  label: string;
  values: readonly string[];
  /** Undefined until the tracker has answered */
  options: readonly ConnectorChoice[] | undefined;
  disabled: boolean;
  error?: string;
  onValues: (values: string[]) => void;
}

/** Several of what a tracker offers, the chosen ones first. */
export function CheckboxListField({
  label,
  values,
  options,
  disabled,
  error,
  onValues,
}: CheckboxListFieldProps) {
  const t = useTranslations("connectors.execution");
  const errorId = useId();
  const entries = [
    ...values.map(
      (value) => options?.find((option) => option.value === value) ?? { value, label: t("currentChoice") },
    ),
    ...(options?.filter(({ value }) => !values.includes(value)) ?? []),
  ];
  return (
    <fieldset
      disabled={disabled}
      aria-describedby={error && errorId}
      className="flex min-w-0 flex-col gap-1 disabled:text-ink-500"
    >
      <legend className="mb-1 text-ink-600 text-xs">{label}</legend>
      <div
        className={clsx(
          "flex max-h-40 flex-wrap gap-x-4 gap-y-1 overflow-y-auto rounded-control border px-2.5 py-1.5",
          error ? "border-danger-600" : "border-ink-200",
        )}
      >
        {entries.map((entry) => (
          <Checkbox
            key={entry.value}
            label={entry.label}
            checked={values.includes(entry.value)}
            onChange={({ target }) =>
              onValues(
                target.checked ? [...values, entry.value] : values.filter((value) => value !== entry.value),
              )
            }
          />
        ))}
        {entries.length === 0 && (
          <p className="text-ink-600 text-xs leading-6">{t(options ? "noOptions" : "loadingOptions")}</p>
        )}
      </div>
      {error && (
        <p id={errorId} role="alert" className="phrase text-danger-600 text-xs">
          {error}
        </p>
      )}
    </fieldset>
  );
}
