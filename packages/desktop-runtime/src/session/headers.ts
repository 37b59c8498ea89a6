import type { IncomingMessage } from "node:http";

/** Header names as the server wrote them, each with all its values. */
export type HeaderMap = Record<string, string[]>;

/** Node keeps headers as one flat list of names and values in turn. */
export const headerPairs = (rawHeaders: readonly string[]): [name: string, value: string][] =>
  Array.from({ length: rawHeaders.length / 2 }, (_, index) => [
    rawHeaders[2 * index] ?? "",
    rawHeaders[2 * index + 1] ?? "",
  ]);

export const headerMap = (rawHeaders: readonly string[]): HeaderMap => {
  const headers: HeaderMap = {};
  for (const [name, value] of headerPairs(rawHeaders)) headers[name] = [...(headers[name] ?? []), value];
  return headers;
};

/** The values of one header, given in lower case. */
export const valuesOf = (headers: HeaderMap, name: string): string[] =>
  Object.entries(headers).flatMap(([key, values]) => (key.toLowerCase() === name ? values : []));

export const replaceHeaders = (message: IncomingMessage, headers: HeaderMap): void => {
  message.rawHeaders = Object.entries(headers).flatMap(([name, values]) =>
    values.flatMap((value) => [name, value]),
  );
  message.headers = Object.fromEntries(
    Object.keys(headers).map((key) => {
      const name = key.toLowerCase();
      const values = valuesOf(headers, name);
      return [name, name === "set-cookie" ? values : values.join(", ")];
    }),
  );
};
