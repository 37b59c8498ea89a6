import { ApiClientError } from "@rurove/api-client/create-client";
import { LocalApiError } from "../../service/local-api-error";

const PASSING_STATUSES = [408, 409, 429];
const PASSING_FAILURES = ["transport_unavailable", "operation_timeout", "operation_busy"];
const UNANSWERED = ["TypeError", "TimeoutError", "AbortError"];

/** Whether the same request may well succeed a little later. */
export function isRetryable(error: unknown): boolean {
  if (error instanceof ApiClientError) return PASSING_STATUSES.includes(error.status) || error.status >= 500;
  if (error instanceof LocalApiError) return PASSING_FAILURES.includes(error.code);
  return UNANSWERED.includes((error as Error | undefined)?.name ?? "");
}
