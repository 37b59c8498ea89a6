import { ApiClientError } from "@rurove/api-client/create-client";
import { LocalApiError } from "../../service/local-api-error";

const REFUSING_STATUSES = [401, 403, 404, 409, 422];
const REFUSING_CODES = ["auth_required", "invalid_argument", "session_stale", "unsafe_target"];
/** Requests without an answer */
const UNANSWERED = ["TypeError", "TimeoutError", "AbortError"];

/** Whether trying again is of no use: the service has said no, or there is nothing left to record. */
export function isRefusal(error: unknown): boolean {
  if (error instanceof ApiClientError) return REFUSING_STATUSES.includes(error.status);
  if (error instanceof LocalApiError) return REFUSING_CODES.includes(error.code);
  return error instanceof Error && error.message === "source_ended";
}

const hasTimedOut = (error: unknown): boolean =>
  error instanceof LocalApiError
    ? error.code === "operation_timeout"
    : (error as Error).name === "TimeoutError";

/** One failure is no reason to begin again with all that led to the request. Who has waited in vain waits no second time. */
export async function askTwice<T>(ask: () => Promise<T>): Promise<T> {
  try {
    return await ask();
  } catch (error) {
    const reason = (error as Error).cause ?? error;
    if (isRefusal(reason) || hasTimedOut(reason)) throw error;
    return ask();
  }
}

/** Whether the way to the service failed, and not a source of sound or a choice of the member. */
export function isPassing(error: unknown): boolean {
  if (error instanceof ApiClientError || error instanceof LocalApiError) return !isRefusal(error);
  if (!(error instanceof Error)) return false;
  return UNANSWERED.includes(error.name) || error.message.startsWith("recognition");
}
