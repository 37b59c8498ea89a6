import type { SendState } from "@rurove/api-client/resources/connectors";
import { expect, test } from "vitest";
import { type ItemSendState, itemSendState, type OperationError } from "./item-send-state";

const error = (kind: OperationError["kind"]): OperationError => ({ kind, code: kind, message: "" });

test.each<[ItemSendState, SendState | null, OperationError["kind"] | null, boolean]>([
  ["uncertain", "unknown", "invalid_data", false],
  ["uncertain", "failed", "uncertain", false],
  ["created", "sent", "provider_error", true],
  ["in_flight", "sending", null, false],
  ["no_source", "failed", "reconnect_required", true],
  ["held", "failed", "reconnect_required", false],
  ["refused", "failed", "provider_error", false],
  ["failed", "failed", null, false],
  ["ready", null, null, false],
])("an item is %s when its result is %s and its error %s", (expected, state, kind, no_source) => {
  const result = state ? { id: "1", state } : undefined;
  expect(itemSendState({ result, no_source }, kind && error(kind))).toBe(expected);
});
