import type { LocalApiBody } from "@rurove/desktop-contract/local-api";
import { LocalApiError } from "./local-api-error";

const MAX_FILE_NAME_LENGTH = 255;

export function encodeLocalApiBody(
  body: BodyInit | null | undefined,
  contentType: string | null,
): LocalApiBody | null {
  if (body == null) return null;
  if (typeof body === "string") {
    const mediaType = contentType?.split(";")[0]?.trim().toLowerCase();
    if (mediaType !== "application/json") throw new LocalApiError("invalid_argument");
    return { kind: "json", text: body };
  }
  if (body instanceof FormData) return { kind: "form", parts: [...body].map(encodePart) };
  if (body instanceof ArrayBuffer) return { kind: "binary", bytes: new Uint8Array(body.slice(0)) };
  if (ArrayBuffer.isView(body))
    return { kind: "binary", bytes: new Uint8Array(body.buffer, body.byteOffset, body.byteLength).slice() };
  throw new LocalApiError("invalid_argument");
}

function encodePart([name, value]: [string, FormDataEntryValue]) {
  if (typeof value === "string") return { name, value };
  return {
    name,
    filename: sendableFileName(value.name),
    type: value.type.split(";")[0]?.trim().toLowerCase() ?? "",
    file: value,
  };
}

/** The shell refuses what would break a form's header; file systems allow it in names. */
function sendableFileName(name: string): string {
  // biome-ignore lint/suspicious/noControlCharactersInRegex: they are what must go
  const clean = name.replace(/[\u0000-\u001f"\\]/g, "_") || "blob";
  if (clean.length <= MAX_FILE_NAME_LENGTH) return clean;
  const dot = clean.lastIndexOf(".");
  const extension = dot > 0 && clean.length - dot <= 16 ? clean.slice(dot) : "";
  return clean.slice(0, MAX_FILE_NAME_LENGTH - extension.length) + extension;
}
