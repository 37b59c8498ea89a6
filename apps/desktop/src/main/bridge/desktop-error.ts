import type { ErrorCode } from "@rurove/desktop-contract/result";

/** Thrown by a bridge handler to answer the page with a code of the contract. */
export class DesktopHandlerError extends Error {
  constructor(readonly code: ErrorCode) {
    super(code);
    this.name = "DesktopHandlerError";
  }
}
