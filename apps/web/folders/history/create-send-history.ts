import type { AskingClient } from "@rurove/api-client/create-client";
import {
  type ConnectorHistoryEntry,
  type ConnectorHistoryPage,
  listConnectorHistory,
  retryConnectorHistory,
  type SendState,
} from "@rurove/api-client/resources/connectors";
import { createStore } from "../../lib/store";
import { notArrivedAt, wordsNow } from "../../saving/change-texts";
import { sendChange } from "../../saving/send-change";
import { deliveryTitle } from "./delivery-title";

interface SendHistoryState {
  /** Null until the first page is there */
  entries: readonly ConnectorHistoryEntry[] | null;
  /** Where older ones begin; null when all are there */
  cursor: string | null;
  isLoadingMore: boolean;
  /** The delivery that is being tried again */
  retrying: string | null;
  /** How the last one ended that was tried again */
  retried: { id: string; state: SendState } | null;
  failure: "historyFailed" | "retryError" | null;
}

export type SendHistory = ReturnType<typeof createSendHistory>;

/** What was sent from a folder: pages that are read on demand, and deliveries that are tried again. */
export function createSendHistory(client: AskingClient, folderId: string) {
  const { getState, subscribe, set, isWatched } = createStore<SendHistoryState>({
    entries: null,
    cursor: null,
    isLoadingMore: false,
    retrying: null,
    retried: null,
    failure: null,
  });

  const take = ({ entries, next_cursor }: ConnectorHistoryPage) =>
    set({ entries: merge(getState().entries ?? [], entries), cursor: next_cursor });

  /** However many have been sent since it was listed */
  const find = async (asking: AskingClient, id: string) => {
    let from: string | undefined;
    do {
      const { entries, next_cursor } = await listConnectorHistory(asking, folderId, from);
      const entry = entries.find(({ outbox_id }) => outbox_id === id);
      if (entry) return entry;
      from = next_cursor ?? undefined;
    } while (from);
    throw new Error("The delivery is no longer listed");
  };

  return {
    getState,
    subscribe,
    async load() {
      set({ entries: null, failure: null });
      try {
        take(await listConnectorHistory(client, folderId));
      } catch {
        set({ failure: "historyFailed" });
      }
    },
    async loadMore() {
      const { cursor, isLoadingMore, retrying } = getState();
      if (cursor === null || isLoadingMore || retrying) return;
      set({ isLoadingMore: true, failure: null });
      try {
        take(await listConnectorHistory(client, folderId, cursor));
      } catch {
        set({ failure: "historyFailed" });
      }
      set({ isLoadingMore: false });
    },
    async retry(id: string) {
      const tried = getState().entries?.find(({ outbox_id }) => outbox_id === id);
      if (getState().retrying || !tried) return;
      set({ retrying: id, retried: null, failure: null });
      try {
        const { state, receipt } = await sendChange(
          {
            of: `delivery ${id}`,
            texts: () => notArrivedAt(tried.target_label, deliveryTitle(tried, wordsNow("connectors")))(),
            send: (whole) => retryConnectorHistory(whole, folderId, id),
            async ifLost(asking) {
              const { state, receipts } = await find(asking, id);
              const isTried = state !== tried.state || receipts.length > tried.receipts.length;
              return isTried ? { state, receipt: receipts.at(-1) } : null;
            },
          },
          isWatched,
        );
        const entries = getState().entries?.map((entry) => {
          if (entry.outbox_id !== id) return entry;
          const isKnown = !receipt || entry.receipts.some((known) => known.id === receipt.id);
          const receipts = isKnown ? entry.receipts : [...entry.receipts, receipt];
          return { ...entry, state, receipts, can_retry: state === "failed" || state === "pending" };
        });
        set({ entries: entries ?? null, retried: { id, state } });
      } catch {
        set({ failure: "retryError" });
      }
      set({ retrying: null });
    },
  };
}

/** What is listed already keeps its place, with its newest data. */
function merge(
  listed: readonly ConnectorHistoryEntry[],
  more: readonly ConnectorHistoryEntry[],
): ConnectorHistoryEntry[] {
  const entries = new Map([...listed, ...more].map((entry) => [entry.outbox_id, entry]));
  return [...entries.values()];
}
