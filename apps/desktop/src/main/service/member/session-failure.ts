import { ApiClientError } from "@rurove/api-client/create-client";
import type { LocalAuthFailure, LocalAuthFailureCode } from "@rurove/desktop-contract/local-api";
import { FenceBusy } from "../partition/fenced-writes";
import { TicketConflict } from "../partition/replace-ticket";

/** A failure that already knows what the page is to hear. */
export class SessionFailure extends Error {
  constructor(readonly code: LocalAuthFailureCode) {
    super(code);
    this.name = "SessionFailure";
  }
}

const lockSeconds = ({ status, details }: ApiClientError): number | null => {
  if (status !== 429 || !details || Array.isArray(details) || details.reason !== "login_locked") return null;
  const seconds = details.retry_after_seconds;
  return typeof seconds === "number" && Number.isFinite(seconds) && seconds > 0 ? Math.ceil(seconds) : null;
};

const codeOf = (status: number, isLogin: boolean): LocalAuthFailureCode => {
  if (status === 401) return isLogin ? "invalid_credentials" : "auth_required";
  if (status === 403) return "permission_denied";
  if (status === 400 || status === 422) return "invalid_argument";
  return status === 429 || status >= 500 ? "service_unavailable" : "internal_error";
};

const refusal = (code: LocalAuthFailureCode): LocalAuthFailure => ({ ok: false, code, status: null });

/** `stopped` is why the operation was ended, if it was: then nothing else that went wrong matters. */
export const authFailure = (
  error: unknown,
  stopped: "superseded" | "operation_cancelled" | null,
  isLogin: boolean,
): LocalAuthFailure => {
  if (error instanceof SessionFailure) return refusal(error.code);
  if (stopped) return refusal(stopped);
  if (error instanceof FenceBusy) return refusal("operation_busy");
  if (error instanceof TicketConflict) {
    return refusal(error.reason === "moved" ? "superseded" : "internal_error");
  }
  if (error instanceof ApiClientError) {
    const { status } = error;
    const retryAfterSeconds = isLogin ? lockSeconds(error) : null;
    return retryAfterSeconds === null
      ? { ok: false, code: codeOf(status, isLogin), status }
      : { ok: false, code: "login_locked", status, retryAfterSeconds };
  }
  const late = error instanceof DOMException && error.name === "TimeoutError";
  return refusal(late ? "operation_timeout" : "transport_unavailable");
};
