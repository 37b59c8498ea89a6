import { type ComponentProps, useId } from "react";
import { TextInput } from "../../ui";

interface PasswordFieldProps extends ComponentProps<"input"> {
  label: string;
  problem?: string | false | null;
  /** Stands where the problem would */
  hint?: string;
  /** How often the form was held back: each time the problem is said anew */
  held?: number;
  /** The room that is kept below the field, so that nothing jumps while one types */
  lines: 1 | 2;
}

export function PasswordField({ label, problem, hint, held = 0, lines, ...input }: PasswordFieldProps) {
  const id = useId();
  return (
    <div className="flex flex-col gap-1.5">
      <label htmlFor={id} className="font-semibold leading-5">
        {label}
      </label>
      <TextInput
        id={id}
        type="password"
        controlSize="sm"
        className="max-sm:min-h-touch"
        aria-invalid={problem ? true : undefined}
        aria-describedby={`${id}-note`}
        {...input}
      />
      <p
        key={held}
        id={`${id}-note`}
        role={held ? "alert" : "status"}
        className={`phrase text-xs ${lines === 2 ? "min-h-9" : "min-h-4.5"} ${problem ? "text-danger-600" : "text-ink-600"}`}
      >
        {problem || hint}
      </p>
    </div>
  );
}
