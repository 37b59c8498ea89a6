import type { LocalApiFailureCode } from "@rurove/desktop-contract/local-api";
import { LocalApiError } from "./local-api-error";

interface RefusalBase {
  /** The service's own word, for whoever asks for help. */
  readonly code: string;
  readonly message: string;
  /** Null without an answer of the service. */
  readonly status: number | null;
  /** Tells refusals of one kind apart where a request can meet several. */
  readonly key: string | null;
  /** What else the service said, by name. */
  readonly details: Readonly<Record<string, unknown>>;
}

type RefusalKind =
  /** The session is over; the page gives way to the sign-in form. */
  | { kind: "signedOut" }
  | { kind: "seatRequired" }
  /** What the month allows of each. */
  | { kind: "minutesUsedUp" }
  | { kind: "botMinutesUsedUp" }
  | { kind: "creditsUsedUp" }
  /** Nor does a meeting run on any longer that had begun before. */
  | { kind: "graceOver" }
  /** Some are left, but the file needs more. */
  | { kind: "tooFewMinutes"; left: number; needed: number }
  /** An incident has paused the feature. */
  | { kind: "incident" }
  /** What is there now doesn't allow it, or is no longer what the caller knew. */
  | { kind: "conflict" }
  /** Or nothing that the member may know of. */
  | { kind: "notFound" }
  | { kind: "notAllowed" }
  /** `faults` names the fields that are wrong, if the service does. */
  | { kind: "invalid"; faults: readonly { type?: unknown }[] }
  /** Perhaps only by something on the way to the service: the next request may get through. */
  | { kind: "notUnderstood" }
  | { kind: "tooLarge" }
  | { kind: "wrongFileType" }
  /** It has changed or gone since the member chose it, and never left this computer. */
  | { kind: "unreadableFile" }
  | { kind: "tooMany"; retryAfterSeconds: number | null }
  /** For now; nothing has been done. */
  | { kind: "unavailable" }
  /** Something broke on the way or in the service: it may have been done all the same. */
  | { kind: "failed" }
  /** No connection or no answer in time: it may have been done all the same. */
  | { kind: "noAnswer"; hasTimedOut: boolean };

/** Why a request didn't bring what was asked for. Every screen has its own words for the kinds that it tells apart. */
export type Refusal = RefusalBase & RefusalKind;

/** Reads what a request threw, or a plain record of it: recordings keep their failures as data. */
export function refusalOf(error: unknown): Refusal {
  const { status, code, message, details } = Object(error) as Record<string, unknown>;
  const named = (Array.isArray(details) ? {} : Object(details)) as Record<string, unknown>;
  const answered = Number(status) > 0 ? Number(status) : null;
  const base: RefusalBase = {
    code: answered && typeof code === "string" ? code : "internal_error",
    message: typeof message === "string" ? message : "",
    status: answered,
    key: typeof named.message_key === "string" ? named.message_key : null,
    details: named,
  };
  if (answered === null) return { ...base, ...unanswered(error) };
  return { ...base, ...(byKey(base) ?? byStatus(answered, named, details)) };
}

/** For whoever deletes something: it may have gone by an earlier request, or by somebody else's. */
export function ignoreGone(error: unknown): void {
  if (refusalOf(error).kind !== "notFound") throw error;
}

/** What a member whose change has failed can tell support: the service's own code, or that it was not reached. */
export function changeErrorCode(error: unknown): string {
  const { status, code } = refusalOf(error);
  return status === null ? "network_error" : code;
}

/** For code that does more than ask: whether a request has failed, and nothing else. */
export const isRequestFailure = (error: unknown): boolean =>
  refusalOf(error).status !== null ||
  error instanceof TypeError ||
  ["TimeoutError", "AbortError"].includes((error as Error | null)?.name ?? "");

/** The same request may succeed a little later. */
export const mayPass = ({ kind }: Refusal): boolean =>
  ["noAnswer", "failed", "unavailable", "incident", "tooMany"].includes(kind);

/** Where only the code of a refusal is kept */
export const INCIDENT_CODE = "incident.blocked";

const UNSENT: Partial<Record<LocalApiFailureCode, RefusalKind>> = {
  auth_required: { kind: "signedOut" },
  session_stale: { kind: "signedOut" },
  file_unreadable: { kind: "unreadableFile" },
  invalid_argument: { kind: "invalid", faults: [] },
  unsafe_target: { kind: "invalid", faults: [] },
  operation_timeout: { kind: "noAnswer", hasTimedOut: true },
};

function unanswered(error: unknown): RefusalKind {
  const known = error instanceof LocalApiError && UNSENT[error.code];
  return known || { kind: "noAnswer", hasTimedOut: (error as Error | null)?.name === "TimeoutError" };
}

function byKey({ code, key, details }: RefusalBase): RefusalKind | null {
  if (code === INCIDENT_CODE) return { kind: "incident" };
  switch (key) {
    case "seat.required":
      return { kind: "seatRequired" };
    case "stt_minutes.exhausted":
      return { kind: "minutesUsedUp" };
    case "stt_minutes.grace_ended":
      return { kind: "graceOver" };
    case "bot_minutes.exhausted":
      return { kind: "botMinutesUsedUp" };
    case "llm_credits.exhausted":
      return { kind: "creditsUsedUp" };
    case "stt_minutes.insufficient": {
      const { minutes_left: left, minutes_needed: needed } = details;
      const isTold = typeof left === "number" && typeof needed === "number";
      return isTold ? { kind: "tooFewMinutes", left, needed } : null;
    }
    default:
      return null;
  }
}

function byStatus(status: number, named: Record<string, unknown>, details: unknown): RefusalKind {
  switch (status) {
    case 400:
      return { kind: "notUnderstood" };
    case 422:
      return { kind: "invalid", faults: Array.isArray(details) ? details.map(Object) : [] };
    case 401:
      return { kind: "signedOut" };
    case 403:
      return { kind: "notAllowed" };
    case 404:
    case 410:
      return { kind: "notFound" };
    case 409:
      return { kind: "conflict" };
    case 413:
      return { kind: "tooLarge" };
    case 415:
      return { kind: "wrongFileType" };
    case 429: {
      const seconds = named.retry_after_seconds ?? named.retry_after;
      return { kind: "tooMany", retryAfterSeconds: typeof seconds === "number" ? seconds : null };
    }
    case 503:
      return { kind: "unavailable" };
    default:
      return { kind: "failed" };
  }
}
