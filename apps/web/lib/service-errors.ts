import { ApiClientError, errorDetails } from "@rurove/api-client/create-client";

/** The code of an action that an incident has paused. */
export const INCIDENT_BLOCKED_CODE = "incident.blocked";

/** What tells refusals of one status apart. */
export function errorMessageKey(error: unknown): string | null {
  const key = errorDetails(error)?.message_key;
  return typeof key === "string" ? key : null;
}

export const errorDetail = (error: unknown, field: string): unknown => errorDetails(error)?.[field] ?? null;

export const isSeatRequiredError = (error: unknown) => errorMessageKey(error) === "seat.required";
export const isSttMinutesExhaustedError = (error: unknown) =>
  errorMessageKey(error) === "stt_minutes.exhausted";
export const isBotMinutesExhaustedError = (error: unknown) =>
  errorMessageKey(error) === "bot_minutes.exhausted";
export const isCreditsExhaustedError = (error: unknown) => errorMessageKey(error) === "llm_credits.exhausted";

/** Reads any record with these fields: recordings keep their failures as plain data. */
export function isSttGraceEndedError(error: unknown): boolean {
  const { status, details } = (error ?? {}) as {
    status?: unknown;
    details?: { message_key?: unknown } | null;
  };
  return Number(status) === 403 && details?.message_key === "stt_minutes.grace_ended";
}

/** Minutes that a file needs and that are left. */
export function sttMinutesShortfall(error: unknown): { left: number; needed: number } | null {
  const left = errorDetail(error, "minutes_left");
  const needed = errorDetail(error, "minutes_needed");
  if (errorMessageKey(error) !== "stt_minutes.insufficient") return null;
  return typeof left === "number" && typeof needed === "number" ? { left, needed } : null;
}

export const apiErrorCode = (error: unknown): string =>
  error instanceof ApiClientError ? error.code : "internal_error";

export const isIncidentBlockedError = (error: unknown): boolean =>
  error instanceof ApiClientError && error.code === INCIDENT_BLOCKED_CODE;

export const isUnauthorizedError = (error: unknown): boolean =>
  error instanceof ApiClientError && error.status === 401;
