import { clsx } from "clsx";
import { createContext, type ReactNode, useContext, useId } from "react";

interface FieldNotes {
  "aria-describedby"?: string;
  "aria-invalid"?: boolean;
}

const Notes = createContext<FieldNotes>({});

/** Ties a control to what stands below it in its field. What the control says for itself comes first. */
export function useFieldNotes(own: {
  "aria-describedby"?: string;
  "aria-invalid"?: boolean | "true" | "false" | "grammar" | "spelling";
}) {
  const notes = useContext(Notes);
  return {
    "aria-describedby": clsx(own["aria-describedby"], notes["aria-describedby"]) || undefined,
    "aria-invalid": own["aria-invalid"] ?? notes["aria-invalid"],
  };
}

interface FormFieldProps {
  label: ReactNode;
  /** The only field of a sheet has its name in the sheet's title. */
  labelHidden?: boolean;
  hint?: ReactNode;
  /** What is wrong with the value; marks the control */
  error?: ReactNode;
  /** How it stands, for a field that saves or loads. Keep it "" while there is nothing to say: changes are announced. */
  status?: ReactNode;
  /** A quiet caption, for rows of small controls */
  small?: boolean;
  children: ReactNode;
}

/** Pressing the caption focuses the control. */
export function FormField({
  label,
  labelHidden,
  hint,
  error,
  status,
  small = false,
  children,
}: FormFieldProps) {
  const id = useId();
  const [hintId, errorId] = [hint && `${id}-hint`, error && `${id}-error`];
  const gap = small ? "gap-1" : "gap-1.5";
  return (
    <Notes
      value={{
        "aria-describedby": clsx(errorId, hintId) || undefined,
        "aria-invalid": error ? true : undefined,
      }}
    >
      <div className={clsx("flex min-w-0 flex-col", gap)}>
        {/* biome-ignore lint/a11y/noLabelWithoutControl: the control is the child */}
        <label className={clsx("flex min-w-0 flex-col", gap)}>
          <span
            className={clsx(
              labelHidden && "sr-only",
              small ? "text-ink-600 text-xs" : "font-semibold leading-5",
            )}
          >
            {label}
          </span>
          {children}
        </label>
        {error && (
          <p id={errorId as string} role="alert" className="phrase text-danger-600 text-xs">
            {error}
          </p>
        )}
        {status !== undefined && (
          <p role="status" className="phrase text-ink-600 text-xs empty:hidden">
            {status}
          </p>
        )}
        {hint && (
          <p id={hintId as string} className="phrase text-ink-600 text-xs">
            {hint}
          </p>
        )}
      </div>
    </Notes>
  );
}
