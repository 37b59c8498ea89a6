import {
  isEpoch,
  isRequestId,
  LOCAL_API_METHODS,
  type LocalApiBody,
  type LocalApiMethod,
} from "@rurove/desktop-contract/local-api";
import {
  among,
  arrayOf,
  type Guard,
  oneOf,
  ownData,
  type PlainRecord,
  record,
  recordOf,
} from "@rurove/desktop-contract/record";
import { type AllowlistRule, type BodyRule, canonicalPath, ruleFor } from "./allowlist";

const MIB = 1024 * 1024;
const MAX_JSON_BODY_BYTES = 8 * MIB;
const MAX_BINARY_BODY_BYTES = MIB;
const MAX_FORM_BODY_BYTES = 101 * MIB;
const MAX_FORM_PARTS = 16;
const MAX_FORM_FIELD_BYTES = 64 * 1024;
const MAX_FILENAME_LENGTH = 255;
const MAX_HEADER_VALUE_LENGTH = 256;

const FORM_NAME = /^[A-Za-z0-9_.-]{1,64}$/;
/** File names stand between quotes in the form's headers. */
// biome-ignore lint/suspicious/noControlCharactersInRegex: these are what it looks for
const UNQUOTABLE = /[\u0000-\u001f"\\]/;
const MEDIA_TYPE = /^[a-z0-9][a-z0-9!#$&^_.+-]{0,63}\/[a-z0-9][a-z0-9!#$&^_.+-]{0,63}$/;

export interface ValidatedLocalRequest {
  readonly id: string;
  readonly epoch: string;
  readonly method: LocalApiMethod;
  /** With its query. */
  readonly path: string;
  /** By lower-case name. */
  readonly headers: Readonly<Record<string, string>>;
  readonly body: LocalApiBody | null;
}

const text =
  (test: (value: string) => boolean): Guard<string> =>
  (value): value is string =>
    typeof value === "string" && test(value);
const bytes: Guard<Uint8Array> = (value) => value instanceof Uint8Array;

const parses = (json: string): boolean => {
  try {
    JSON.parse(json);
    return true;
  } catch {
    return false;
  }
};

const isJsonBody = recordOf({
  kind: among(["json"]),
  text: text((json) => Buffer.byteLength(json) <= MAX_JSON_BODY_BYTES && parses(json)),
});

const isBinaryBody = recordOf(
  { kind: among(["binary"]), bytes },
  { rule: (body) => body.bytes.byteLength <= MAX_BINARY_BODY_BYTES },
);

const partName = text((name) => FORM_NAME.test(name));
const isField = recordOf({
  name: partName,
  value: text((value) => Buffer.byteLength(value) <= MAX_FORM_FIELD_BYTES),
});
const isFile = recordOf({
  name: partName,
  filename: text((name) => name !== "" && name.length <= MAX_FILENAME_LENGTH && !UNQUOTABLE.test(name)),
  type: text((type) => type === "" || MEDIA_TYPE.test(type)),
  bytes,
});
type FormPart = Extract<LocalApiBody, { kind: "form" }>["parts"][number];
const isPart: Guard<FormPart> = (part): part is FormPart => isField(part) || isFile(part);

const isFormBody = recordOf(
  { kind: among(["form"]), parts: arrayOf(isPart, MAX_FORM_PARTS) },
  {
    rule: ({ parts }) =>
      parts.length > 0 &&
      parts.reduce(
        (total, part) => total + ("bytes" in part ? part.bytes.byteLength : Buffer.byteLength(part.value)),
        0,
      ) <= MAX_FORM_BODY_BYTES,
  },
);

const nothing: Guard<null> = (body) => body === null;
const BODIES: Readonly<Record<BodyRule, Guard<LocalApiBody | null>>> = {
  none: nothing,
  json: isJsonBody,
  "json?": (body): body is LocalApiBody | null => nothing(body) || isJsonBody(body),
  binary: isBinaryBody,
  form: isFormBody,
};

const admittedHeaders = (headers: PlainRecord, rule: AllowlistRule): Record<string, string> | null => {
  const rules = rule.headers ?? {};
  const admitted: Record<string, string> = {};
  for (const [key, value] of Object.entries(headers)) {
    const name = key.toLowerCase();
    const fits =
      Object.hasOwn(rules, name) &&
      !Object.hasOwn(admitted, name) &&
      typeof value === "string" &&
      value.length <= MAX_HEADER_VALUE_LENGTH &&
      rules[name]?.test(value);
    if (!fits) return null;
    admitted[name] = value;
  }
  return Object.keys(admitted).length === Object.keys(rules).length ? admitted : null;
};

/** The request to send, or null when anything about the record is not as it must be. Nothing is repaired. */
export const validateLocalRequest = (wire: unknown): ValidatedLocalRequest | null => {
  const request = record(wire, ["version", "id", "epoch", "method", "path", "headers", "body"]);
  if (request?.version !== 1) return null;
  const { id, epoch, method, body } = request;
  if (!isRequestId(id) || !isEpoch(epoch) || !oneOf(method, LOCAL_API_METHODS)) return null;

  const path = canonicalPath(request.path);
  const rule = path && ruleFor(method, path.pathname);
  if (!rule || (method === "GET" && body !== null) || !BODIES[rule.body](body)) return null;

  const given = ownData(request.headers);
  const headers = given && admittedHeaders(given, rule);
  return headers && { id, epoch, method, path: `${path.pathname}${path.search}`, headers, body };
};
