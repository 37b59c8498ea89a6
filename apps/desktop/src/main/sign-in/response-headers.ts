import type { IncomingMessage } from "electron";

/** One pair for each value, with the names in lower case; the platform keeps names and values in turn. */
export const responseHeaders = ({ rawHeaders }: IncomingMessage): [name: string, value: string][] =>
  Array.from({ length: rawHeaders.length / 2 }, (_, index) => [
    rawHeaders[2 * index]?.toLowerCase() ?? "",
    rawHeaders[2 * index + 1] ?? "",
  ]);
