import type { ApiClient } from "@rurove/api-client/create-client";
import { createIssueSending, type IssueSending } from "./create-issue-sending";

type Options = Parameters<typeof createIssueSending>[0];

const unsettled = new WeakMap<ApiClient, Map<string, IssueSending>>();

/**
 * A request without an answer outlives its dialog: whoever opens that again finds it as it was, and can still ask what
 * became of it, instead of sending the same items once more.
 */
export function openIssueSending(options: Options): IssueSending {
  const { client, sessionId, version, bindingId } = options;
  const own = unsettled.get(client) ?? new Map<string, IssueSending>();
  unsettled.set(client, own);
  const key = [sessionId, version, bindingId].join(" ");
  const left = own.get(key);
  if (left) return left;

  const sending = createIssueSending(options);
  sending.subscribe(() => {
    const { isRunning, unconfirmed } = sending.getState();
    if (isRunning || unconfirmed) own.set(key, sending);
    else own.delete(key);
  });
  return sending;
}
