import { randomUUID } from "node:crypto";
import type { AnnouncedBody } from "@rurove/desktop-contract/local-api";

/** In the pieces that it came in: a long file is never there twice. */
export type FileBytes = readonly Uint8Array[];

export interface EncodedBody {
  readonly contentType: string;
  readonly chunks: readonly Buffer[];
}

const view = ({ buffer, byteOffset, byteLength }: Uint8Array) => Buffer.from(buffer, byteOffset, byteLength);

/** Names and file names stand unescaped: validation keeps quotes, backslashes and line breaks out of them. */
const encodeForm = (
  parts: Extract<AnnouncedBody, { kind: "form" }>["parts"],
  files: readonly FileBytes[],
): EncodedBody => {
  const boundary = `----rurove-${randomUUID()}`;
  const rest = files.values();
  const chunks = parts.flatMap((part) => {
    const head = `--${boundary}\r\nContent-Disposition: form-data; name="${part.name}"`;
    if ("value" in part) return [Buffer.from(`${head}\r\n\r\n${part.value}\r\n`)];
    const type = part.type || "application/octet-stream";
    return [
      Buffer.from(`${head}; filename="${part.filename}"\r\nContent-Type: ${type}\r\n\r\n`),
      ...(rest.next().value ?? []).map(view),
      Buffer.from("\r\n"),
    ];
  });
  return {
    contentType: `multipart/form-data; boundary=${boundary}`,
    chunks: [...chunks, Buffer.from(`--${boundary}--\r\n`)],
  };
};

/** `files` holds the bytes of the form's files, in their order. */
export const encodeBody = (body: AnnouncedBody | null, files: readonly FileBytes[]): EncodedBody | null => {
  switch (body?.kind) {
    case "json":
      return { contentType: "application/json", chunks: [Buffer.from(body.text)] };
    case "binary":
      return { contentType: "application/octet-stream", chunks: [view(body.bytes)] };
    case "form":
      return encodeForm(body.parts, files);
    default:
      return null;
  }
};
