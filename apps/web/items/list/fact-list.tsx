import { Fragment, type ReactNode } from "react";

/** What is known of an item: each fact below its label's column, and none that says nothing. */
export function FactList({ facts }: { facts: readonly (readonly [label: string, value: ReactNode])[] }) {
  const known = facts.filter(([, value]) => value);
  if (known.length === 0) return null;
  return (
    <dl className="num grid grid-cols-[max-content_minmax(0,1fr)] gap-x-4 gap-y-1.5 [&_dt]:text-ink-600">
      {known.map(([label, value]) => (
        <Fragment key={label}>
          <dt>{label}</dt>
          <dd>{value}</dd>
        </Fragment>
      ))}
    </dl>
  );
}
