import type { LocalApiFailureCode } from "@rurove/desktop-contract/local-api";

/** Of the kind that a failed network request raises, so that callers treat it as one. */
export class LocalApiError extends TypeError {
  override readonly name = "LocalApiError";

  constructor(readonly code: LocalApiFailureCode) {
    super(`Local API request failed: ${code}`);
  }
}
