import type { ReactNode } from "react";

interface SegmentsProps<Id extends string> {
  /** The accessible name of the group */
  label: string;
  value: Id;
  onChange: (id: Id) => void;
  items: readonly { id: Id; label: ReactNode }[];
}

/** Two or three views of the same thing, side by side. */
export function Segments<Id extends string>({ label, value, onChange, items }: SegmentsProps<Id>) {
  return (
    <fieldset className="ui-segments" aria-label={label}>
      {items.map((item) => (
        <button
          key={item.id}
          type="button"
          aria-pressed={item.id === value}
          onClick={() => onChange(item.id)}
        >
          {item.label}
        </button>
      ))}
    </fieldset>
  );
}
