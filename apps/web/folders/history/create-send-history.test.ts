import { createApiClient } from "@rurove/api-client/create-client";
import type { ConnectorHistoryEntry, SendState } from "@rurove/api-client/resources/connectors";
import { expect, test } from "vitest";
import { registerApiClient } from "../../service/registry";
import { createSendHistory } from "./create-send-history";

const entry = (outbox_id: string, state: SendState) =>
  ({ outbox_id, state, receipts: [{ id: "first" }], can_retry: state === "failed" }) as ConnectorHistoryEntry;

/** Answers in turn. */
const historyOf = (...answers: object[]) => {
  const client = createApiClient({ baseUrl: "", fetch: async () => Response.json(answers.shift()) });
  registerApiClient(client);
  return createSendHistory(client, "folder");
};

test("a delivery that has moved to the next page meanwhile keeps its place and shows how it stands", async () => {
  const history = historyOf(
    { entries: [entry("a", "sending"), entry("b", "failed")], next_cursor: "b" },
    { entries: [entry("a", "sent"), entry("c", "sent")], next_cursor: null },
  );
  await history.load();
  await history.loadMore();
  expect(history.getState().entries?.map(({ outbox_id, state }) => `${outbox_id} ${state}`)).toEqual([
    "a sent",
    "b failed",
    "c sent",
  ]);
});

test.each<[SendState, receipt: string, attempts: number, canRetry: boolean]>([
  ["sent", "second", 2, false],
  ["failed", "second", 2, true],
  ["pending", "first", 1, true],
])("tried again and then %s", async (state, receipt, attempts, canRetry) => {
  const history = historyOf(
    { entries: [entry("a", "failed")], next_cursor: null },
    { state, receipt: { id: receipt } },
  );
  await history.load();
  await history.retry("a");
  const [tried] = history.getState().entries ?? [];
  expect([tried?.state, tried?.receipts.length, tried?.can_retry]).toEqual([state, attempts, canRetry]);
});
