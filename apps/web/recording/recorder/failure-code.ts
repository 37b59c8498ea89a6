import { isPassing } from "../../recording-engine/session/failures";
import { refusalOf } from "../../service/refusal";
import { engineErrorCode } from "./recorder-core";

/**
 * Why the recording didn't begin or go on: the service's own code, one that the catalog knows, or null. Whatever failed
 * on the way to the service or to speech recognition is one matter to the member.
 */
export function failureCode(error: unknown): string | null {
  const { status, code } = refusalOf(error);
  if (status !== null) return code;
  return isPassing(error) ? "service_unreachable" : engineErrorCode(error);
}
