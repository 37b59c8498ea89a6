import type { IncomingMessage } from "electron";

/** How the shell reads what a server answers. */

/** One pair for each value, with the names in lower case; the platform keeps names and values in turn. */
export const responseHeaders = ({ rawHeaders }: IncomingMessage): [name: string, value: string][] =>
  Array.from({ length: rawHeaders.length / 2 }, (_, index) => [
    rawHeaders[2 * index]?.toLowerCase() ?? "",
    rawHeaders[2 * index + 1] ?? "",
  ]);

/** A content type without its parameters. */
export const mediaType = (contentType: string): string =>
  contentType.split(";", 1)[0]?.trim().toLowerCase() ?? "";

/** An answer of such a status may not be given a body, not even an empty one. */
export const isWithoutBody = (status: number): boolean => [101, 204, 205, 304].includes(status);

export class BodyTooLarge extends Error {}

/** The whole body. Fails when it breaks off or grows too large; ending the request is then up to the caller. */
export const readBody = (
  response: Pick<NodeJS.EventEmitter, "on">,
  maxBytes: number,
): Promise<Buffer<ArrayBuffer>> =>
  new Promise((resolve, reject) => {
    const chunks: Buffer[] = [];
    let size = 0;
    response.on("data", (chunk: Buffer) => {
      size += chunk.byteLength;
      if (size > maxBytes) reject(new BodyTooLarge());
      else chunks.push(chunk);
    });
    response.on("end", () => resolve(Buffer.concat(chunks)));
    response.on("aborted", () => reject(new Error("The answer broke off")));
    response.on("error", reject);
  });
