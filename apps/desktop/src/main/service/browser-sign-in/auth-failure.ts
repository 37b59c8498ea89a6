import { ApiClientError } from "@rurove/api-client/create-client";
import type { ErrorCode } from "@rurove/desktop-contract/result";
import { UnexpectedRedirect } from "../partition/partition-fetch";
import { TicketConflict } from "../partition/replace-ticket";

/** A failure of a browser flow that already knows what the page is to hear. */
export class AuthFailure extends Error {
  constructor(readonly code: ErrorCode) {
    super(code);
    this.name = "AuthFailure";
  }
}

const SERVICE_CODES: Readonly<Record<string, ErrorCode>> = {
  desktop_auth_expired: "operation_timeout",
  desktop_auth_cancelled: "operation_cancelled",
  desktop_auth_consumed: "invalid_state",
  desktop_auth_invalid: "invalid_state",
  desktop_auth_connector_failed: "invalid_state",
  unauthorized: "auth_required",
  forbidden: "permission_denied",
  service_unavailable: "service_unavailable",
  too_many_requests: "service_unavailable",
};

export const errorCode = (error: unknown): ErrorCode => {
  if (error instanceof AuthFailure) return error.code;
  if (error instanceof TicketConflict) return error.reason === "moved" ? "subject_changed" : "internal_error";
  if (error instanceof UnexpectedRedirect) return "invalid_state";
  if (!(error instanceof ApiClientError)) return "transport_unavailable";
  if (Object.hasOwn(SERVICE_CODES, error.code)) return SERVICE_CODES[error.code] ?? "internal_error";
  if (error.status >= 500) return "service_unavailable";
  return error.status === 401 ? "auth_required" : "internal_error";
};
