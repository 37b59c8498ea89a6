import { ofSession } from "../../lib/of-session";
import { createIssueSending, type IssueSending } from "./create-issue-sending";

type Options = Parameters<typeof createIssueSending>[0];

const latest = ofSession(() => new Map<string, IssueSending>());

/**
 * A request without an answer outlives its dialog: whoever opens that again finds it as it was, and can still ask what
 * became of it, instead of sending the same items once more.
 */
export function openIssueSending(options: Options): IssueSending {
  const { sessionId, version, bindingId } = options;
  const key = [sessionId, version, bindingId].join(" ");
  const left = latest().get(key);
  if (left?.getState().isRunning || left?.getState().unconfirmed) return left;

  const sending = createIssueSending(options);
  latest().set(key, sending);
  return sending;
}
