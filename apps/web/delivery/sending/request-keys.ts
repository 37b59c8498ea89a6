import { ofMember } from "../../lib/of-session";
import { newRequestId } from "../../lib/request-id";

const keys = ofMember(() => new Map<string, string>());

/**
 * The key under which a wish is sent until the service has accepted it. It outlives the dialog: a request that was given
 * up may still arrive, and under another key the same would be sent twice.
 */
export function requestKeyFor(wish: string): string {
  const key = keys().get(wish) ?? newRequestId();
  keys().set(wish, key);
  return key;
}

/** What is wished for next is a new wish, even if it is the same. */
export const forgetRequestKey = (wish: string): void => void keys().delete(wish);
