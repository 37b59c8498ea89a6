import { clsx } from "clsx";
import { useId } from "react";
import { RadioButton } from "../../ui";
import { HoverTip } from "../controls/hover-tip";

interface DisplayOptionFieldsetProps<Value extends string> {
  legend: string;
  value: Value;
  options: readonly { value: Value; label: string; tip: string }[];
  onChange: (value: Value) => void;
  disabled?: boolean;
  hint?: string;
  touch?: boolean;
}

/** One question about the transcript's looks, with its answers side by side. */
export function DisplayOptionFieldset<Value extends string>({
  legend,
  value,
  options,
  onChange,
  disabled = false,
  hint,
  touch = false,
}: DisplayOptionFieldsetProps<Value>) {
  const id = useId();
  return (
    <fieldset disabled={disabled}>
      <legend className="mb-[5px] text-ink-600 text-xs">{legend}</legend>
      <div className="grid grid-cols-2 gap-1.5">
        {options.map((option) => {
          const tipId = `${id}-${option.value}`;
          const radio = (
            <>
              <RadioButton
                layout="row"
                name={id}
                label={option.label}
                checked={option.value === value}
                onChange={() => onChange(option.value)}
                aria-describedby={tipId}
                className={clsx(
                  "h-full has-checked:text-brand-700",
                  !touch && "min-h-control-sm px-2.5 py-1",
                )}
              />
              <span id={tipId} hidden>
                {option.tip}
              </span>
            </>
          );
          if (disabled || touch) return <div key={option.value}>{radio}</div>;
          return (
            <HoverTip
              key={option.value}
              side="bottom"
              tip={
                <>
                  <b className="block font-semibold">{option.label}</b>
                  {option.tip}
                </>
              }
            >
              {radio}
            </HoverTip>
          );
        })}
      </div>
      {hint && <p className="phrase mt-1.5 text-ink-600 text-xs">{hint}</p>}
    </fieldset>
  );
}
