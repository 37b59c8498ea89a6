import type { AnnouncedBody, AnnouncedRequest, LocalApiMethod } from "@rurove/desktop-contract/local-api";
import { type AllowlistRule, type BodyRule, canonicalPath, ruleFor } from "./allowlist";

const MIB = 1024 * 1024;
const MAX_JSON_BODY_BYTES = 8 * MIB;
const MAX_BINARY_BODY_BYTES = MIB;
const MAX_FORM_BODY_BYTES = 101 * MIB;
const MAX_FORM_FIELD_BYTES = 64 * 1024;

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

const isJson = (body: AnnouncedBody): boolean =>
  body.kind === "json" && Buffer.byteLength(body.text) <= MAX_JSON_BODY_BYTES && parses(body.text);

const isBinary = (body: AnnouncedBody): boolean =>
  body.kind === "binary" && body.bytes.byteLength <= MAX_BINARY_BODY_BYTES;

const isForm = (body: AnnouncedBody): boolean => {
  if (body.kind !== "form" || body.parts.length === 0) return false;
  const fields = body.parts.map((part) => ("value" in part ? Buffer.byteLength(part.value) : 0));
  const files = body.parts.map((part) => ("size" in part ? part.size : 0));
  const total = [...fields, ...files].reduce((sum, bytes) => sum + bytes, 0);
  return Math.max(...fields) <= MAX_FORM_FIELD_BYTES && total <= MAX_FORM_BODY_BYTES;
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
