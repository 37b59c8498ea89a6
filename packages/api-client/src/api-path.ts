/** A path of the service's API; each inserted value stays one segment. */
export function apiPath(texts: TemplateStringsArray, ...values: (string | number)[]): string {
  const path = texts.reduce((before, text, index) => {
    return before + encodeURIComponent(values[index - 1] ?? "") + text;
  });
  return `/api/v1/${path}`;
}

export type Query = Record<string, string | number | boolean | readonly string[] | null | undefined>;

/**
 * Adds the values that are given, in their order; a list repeats its key.
 * Form encoding, because plain URI encoding leaves characters that the shell refuses in a query.
 */
export function withQuery(path: string, query: Query): string {
  const pairs = Object.entries(query).flatMap(([key, value]) =>
    value == null ? [] : [value].flat().map((one) => [key, String(one)]),
  );
  return pairs.length === 0 ? path : `${path}?${new URLSearchParams(pairs)}`;
}
