import { isRequestFailure, mayPass, refusalOf } from "../../service/refusal";

/** Whether the same request may well succeed a little later. */
export function isRetryable(error: unknown): boolean {
  const refusal = refusalOf(error);
  return isRequestFailure(error) && (mayPass(refusal) || refusal.kind === "conflict");
}
