import type { ContentfulStatusCode } from "hono/utils/http-status";

export interface FieldError {
  type: string;
  loc?: (string | number)[];
}

/** Thrown anywhere in a request, answered as `{error: {code, message, details}}`. */
export class Refusal extends Error {
  override name = "Refusal";
  constructor(
    readonly status: ContentfulStatusCode,
    readonly code: string,
    message: string,
    readonly details?: object,
  ) {
    super(message);
  }
}

/** A key names the text that the application shows; without one it has a general text for the status. */
const keyed =
  (status: ContentfulStatusCode, general: string, message: string) =>
  (key?: string, more: object = {}) =>
    key
      ? new Refusal(status, key, `${message} (${key})`, { message_key: key, ...more })
      : new Refusal(status, general, message, Object.keys(more).length > 0 ? more : undefined);

/** The visible record is not this member's to change. */
export const forbidden = keyed(403, "forbidden", "Not allowed");
/** The present state does not allow it, or the caller knew an older one. */
export const conflict = keyed(409, "conflict", "Not possible in the present state");
export const unprocessable = keyed(422, "validation_error", "Refused");

/** Only for a lost session: the application then checks whether the member is still signed in. */
export const unauthorized = () => new Refusal(401, "unauthorized", "Not signed in");
/** Also for what the member must not see, so that nobody learns that it exists. */
export const notFound = () => new Refusal(404, "not_found", "Not found");
export const invalid = (...fields: FieldError[]) =>
  new Refusal(422, "validation_error", "Malformed request", fields);
export const tooMany = (seconds: number, more: object = {}) =>
  new Refusal(429, "too_many_requests", "Too many requests", { ...more, retry_after_seconds: seconds });
export const unavailable = () => new Refusal(503, "service_unavailable", "Temporarily unavailable");
/** The feature is paused by an incident; callers keep their request and try again later. */
export const paused = () => new Refusal(503, "incident.blocked", "Paused by an incident");

/** For look-ups: the record, or the refusal that there is none. */
export function found<T>(record: T | null | undefined): T {
  if (record === null || record === undefined) throw notFound();
  return record;
}
