import type { AppLocale } from "./locales";

const collators = new Map<AppLocale, Intl.Collator>();

function collatorOf(locale: AppLocale): Intl.Collator {
  const collator = collators.get(locale) ?? new Intl.Collator(locale);
  collators.set(locale, collator);
  return collator;
}

/** A sorted copy: texts in the order of the language, numbers by size. What is equal keeps its order, either way. */
export function sortBy<Row>(
  rows: readonly Row[],
  keyOf: (row: Row) => string | number,
  direction: "asc" | "desc",
  locale: AppLocale,
): Row[] {
  const { compare } = collatorOf(locale);
  const sign = direction === "asc" ? 1 : -1;
  return rows
    .map((row) => ({ row, value: keyOf(row) }))
    .sort(
      ({ value: a }, { value: b }) =>
        sign * (typeof a === "number" && typeof b === "number" ? a - b : compare(String(a), String(b))),
    )
    .map(({ row }) => row);
}
