import { IMPORTED_FILE_MAX_BYTES } from "@rurove/api-client/resources/sessions";
import {
  type AnnouncedBody,
  type AnnouncedRequest,
  type LocalApiMethod,
  MAX_FIELDS_BYTES,
} from "@rurove/desktop-contract/local-api";
import { type AllowlistRule, type BodyRule, canonicalPath, ruleFor } from "./allowlist";

const MAX_BINARY_BODY_BYTES = 1024 * 1024;
/** The longest file that the service takes, with what is written about it. */
const MAX_FORM_BODY_BYTES = IMPORTED_FILE_MAX_BYTES + MAX_FIELDS_BYTES;

export interface ValidatedLocalRequest {
  readonly id: string;
  readonly epoch: string;
  readonly method: LocalApiMethod;
  /** With its query. */
  readonly path: string;
  /** By lower-case name. */
  readonly headers: Readonly<Record<string, string>>;
  readonly body: AnnouncedBody | null;
}

const parses = (json: string): boolean => {
  try {
    JSON.parse(json);
    return true;
  } catch {
    return false;
  }
};

const isJson = (body: AnnouncedBody): boolean => body.kind === "json" && parses(body.text);

const isBinary = (body: AnnouncedBody): boolean =>
  body.kind === "binary" && body.bytes.byteLength <= MAX_BINARY_BODY_BYTES;

const isForm = (body: AnnouncedBody): boolean => {
  if (body.kind !== "form" || body.parts.length === 0) return false;
  const sizes = body.parts.map((part) => ("size" in part ? part.size : Buffer.byteLength(part.value)));
  return sizes.reduce((sum, bytes) => sum + bytes, 0) <= MAX_FORM_BODY_BYTES;
};

const BODIES: Readonly<Record<BodyRule, (body: AnnouncedBody | null) => boolean>> = {
  none: (body) => body === null,
  json: (body) => body !== null && isJson(body),
  "json?": (body) => body === null || isJson(body),
  binary: (body) => body !== null && isBinary(body),
  form: (body) => body !== null && isForm(body),
};

const admittedHeaders = (
  headers: Readonly<Record<string, string>>,
  rule: AllowlistRule,
): Record<string, string> | null => {
  const rules = rule.headers ?? {};
  const admitted: Record<string, string> = {};
  for (const [key, value] of Object.entries(headers)) {
    const name = key.toLowerCase();
    if (!Object.hasOwn(rules, name) || Object.hasOwn(admitted, name) || !rules[name]?.test(value))
      return null;
    admitted[name] = value;
  }
  return Object.keys(admitted).length === Object.keys(rules).length ? admitted : null;
};

/** The request to send, or null when the service is not to get it. Nothing is repaired. */
export const validateLocalRequest = (request: AnnouncedRequest): ValidatedLocalRequest | null => {
  const { id, epoch, method, body } = request;
  const path = canonicalPath(request.path);
  const rule = path && ruleFor(method, path.pathname);
  if (!rule || (method === "GET" && body !== null) || !BODIES[rule.body](body)) return null;

  const headers = admittedHeaders(request.headers, rule);
  return headers && { id, epoch, method, path: `${path.pathname}${path.search}`, headers, body };
};
