import type { LocalApiFailureCode } from "@rurove/desktop-contract/local-api";

/** Of the kind that a failed network request raises, so that callers treat it as one. */
export class LocalApiError extends TypeError {
  override readonly name = "LocalApiError";

  constructor(readonly code: LocalApiFailureCode) {
    super(`Local API request failed: ${code}`);
  }
}

/** The session has run out under a page that stays: the same request succeeds once the member has signed in again. */
export class SignInPendingError extends LocalApiError {
  constructor() {
    super("transport_unavailable");
  }
}
