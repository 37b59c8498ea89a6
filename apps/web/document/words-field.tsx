import { clsx } from "clsx";
import type { ComponentProps } from "react";

interface WordsFieldProps extends Omit<ComponentProps<"textarea">, "onChange"> {
  label: string;
  value: string;
  /** Line breaks reach the owner, who decides what they mean. */
  onChange: (value: string) => void;
}

/** For what names the line beside: where fields are as high as a finger wants them, their words stand lower. */
export const besideWords = "max-sm:[&:has(+*>textarea)]:pt-[calc((var(--spacing-touch)-1lh)/2)]";

/** Words of the minutes, corrected where they are read: nothing moves when it appears. */
export const WordsField = ({ label, className, onChange, ...field }: WordsFieldProps) => (
  <textarea
    rows={1}
    aria-label={label}
    title={label}
    onChange={(event) => onChange(event.target.value)}
    className={clsx(
      "field-sizing-content -mx-2 block w-[calc(100%+1rem)] resize-none rounded-tag bg-ink-100/60 px-2 hover:bg-ink-100 focus:bg-surface focus:outline-2 focus:outline-brand-600 max-sm:py-[calc((var(--spacing-touch)-1lh)/2)]",
      className,
    )}
    {...field}
  />
);
