import type { AskingClient } from "@rurove/api-client/create-client";
import {
  type DestinationTarget,
  getDestinationPick,
} from "@rurove/api-client/resources/minutes-destinations";
import { pause } from "../../../awaited/ask-until";
import { asksToReconnect } from "../../sending/needs-reconnect";

const ASK_MS = 3000;
const LONGEST_MS = 5 * 60_000;

export interface Pick {
  sessionId: string;
  bindingId: string;
  pickId: string;
}

/**
 * The folder that the member picks in the browser, or null when none was picked in time. Until then the service knows
 * of no such pick; what throws is an account that has to be connected again.
 */
export async function awaitPick(
  client: AskingClient,
  { sessionId, bindingId, pickId }: Pick,
  signal: AbortSignal,
): Promise<DestinationTarget | null> {
  for (const end = Date.now() + LONGEST_MS; Date.now() < end; ) {
    await pause(ASK_MS, signal);
    const pick = await getDestinationPick(client, sessionId, bindingId, pickId).catch((error: unknown) => {
      if (asksToReconnect(error)) throw error;
      return null;
    });
    signal.throwIfAborted();
    if (pick) return { id: pick.target_id, label: pick.target_label };
  }
  return null;
}
