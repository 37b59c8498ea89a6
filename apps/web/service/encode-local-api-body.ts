import { SENT_FILE_NAME_MAX_LENGTH, UNSENDABLE_IN_FILE_NAMES } from "@rurove/desktop-contract/file-names";
import type { LocalApiBody } from "@rurove/desktop-contract/local-api";
import { LocalApiError } from "./local-api-error";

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
  const clean = name.replace(UNSENDABLE_IN_FILE_NAMES, "_") || "blob";
  if (clean.length <= SENT_FILE_NAME_MAX_LENGTH) return clean;
  const dot = clean.lastIndexOf(".");
  const extension = dot > 0 && clean.length - dot <= 16 ? clean.slice(dot) : "";
  return clean.slice(0, SENT_FILE_NAME_MAX_LENGTH - extension.length) + extension;
}
