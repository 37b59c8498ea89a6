import { randomUUID } from "node:crypto";
import type { LocalApiBody, LocalApiFormPart } from "@rurove/desktop-contract/local-api";

export interface EncodedBody {
  readonly contentType: string;
  readonly bytes: Buffer;
}

/** Names and file names stand unescaped: validation keeps quotes, backslashes and line breaks out of them. */
const encodeForm = (parts: readonly LocalApiFormPart[]): EncodedBody => {
  const boundary = `----rurove-${randomUUID()}`;
  const chunks = parts.flatMap((part) => {
    const head = `--${boundary}\r\nContent-Disposition: form-data; name="${part.name}"`;
    return "bytes" in part
      ? [
          `${head}; filename="${part.filename}"\r\n`,
          `Content-Type: ${part.type || "application/octet-stream"}\r\n\r\n`,
          part.bytes,
          "\r\n",
        ]
      : [`${head}\r\n\r\n${part.value}\r\n`];
  });
  return {
    contentType: `multipart/form-data; boundary=${boundary}`,
    bytes: Buffer.concat(
      [...chunks, `--${boundary}--\r\n`].map((chunk) =>
        typeof chunk === "string" ? Buffer.from(chunk) : chunk,
      ),
    ),
  };
};

const view = ({ buffer, byteOffset, byteLength }: Uint8Array) => Buffer.from(buffer, byteOffset, byteLength);

export const encodeBody = (body: LocalApiBody | null): EncodedBody | null => {
  switch (body?.kind) {
    case "json":
      return { contentType: "application/json", bytes: Buffer.from(body.text) };
    case "binary":
      return { contentType: "application/octet-stream", bytes: view(body.bytes) };
    case "form":
      return encodeForm(body.parts);
    default:
      return null;
  }
};
