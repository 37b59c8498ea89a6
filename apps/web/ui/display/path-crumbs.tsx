import { Fragment } from "react";

interface PathCrumbsProps<Id> {
  /** Names the path */
  label: string;
  /** From the top down to where one is */
  steps: readonly { id: Id; label: string }[];
  disabled?: boolean;
  onOpen: (id: Id) => void;
}

/** Where one is in nested folders, and the way back up. */
export const PathCrumbs = <Id extends string>({ label, steps, disabled, onOpen }: PathCrumbsProps<Id>) => (
  <nav aria-label={label} className="flex min-h-9 flex-wrap items-center text-ink-500 text-xs">
    {steps.map((step, index) => (
      <Fragment key={step.id}>
        {index > 0 && <span aria-hidden="true">›</span>}
        {index === steps.length - 1 ? (
          <span aria-current="location" className="wrap-anywhere px-1.5 py-1 font-semibold text-ink-900">
            {step.label}
          </span>
        ) : (
          <button
            type="button"
            disabled={disabled}
            onClick={() => onOpen(step.id)}
            className="wrap-anywhere rounded-tag px-1.5 py-1 text-left text-brand-700 hover:bg-brand-soft disabled:bg-transparent disabled:text-ink-400 max-sm:min-h-touch"
          >
            {step.label}
          </button>
        )}
      </Fragment>
    ))}
  </nav>
);
