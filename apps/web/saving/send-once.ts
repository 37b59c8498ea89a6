import type { ApiClient, AskingClient } from "@rurove/api-client/create-client";
import { askAllAnew } from "../service/account-profile";
import { refusalOf } from "../service/refusal";

/** A request that is carried out once, whatever happens to its answer. */
export interface Sendable<Result> {
  /** `requestId` stays the same until the service has answered. */
  send(client: ApiClient, requestId: string): Promise<Result>;
  /**
   * What happens when an answer gets lost. "again": sent twice it is still done once, as it says how something is to be,
   * or carries its `requestId`. "tell": nobody can find out. Otherwise the service is asked whether it was done, also
   * after a conflict: null is no.
   */
  ifLost: "again" | "tell" | ((client: AskingClient) => Promise<Result | null>);
}

/** Throws why it was refused, once it is known that it was. */
export async function sendOnce<Result>(
  client: ApiClient,
  change: Sendable<Result>,
  requestId: string,
): Promise<Result> {
  try {
    return await untilKnown(client, change, requestId);
  } catch (error) {
    // It may have been done all the same, or a right was taken away, or the thing has gone.
    askAllAnew(client);
    throw error;
  }
}

async function untilKnown<Result>(
  client: ApiClient,
  { send, ifLost }: Sendable<Result>,
  requestId: string,
): Promise<Result> {
  for (let isRepeated = false; ; isRepeated = true) {
    try {
      return await send(client, requestId);
    } catch (error) {
      const { kind } = refusalOf(error);
      if (typeof ifLost === "function" && (kind === "conflict" || mayHaveArrived(error))) {
        const found = await ifLost(client).catch(() => {
          throw error;
        });
        if (found !== null) return found;
      }
      if (kind !== "noAnswer" || ifLost === "tell" || isRepeated) throw error;
    }
  }
}

/** Nobody knows yet whether the service has done what it was asked for. */
export const mayHaveArrived = (error: unknown): boolean =>
  ["noAnswer", "failed"].includes(refusalOf(error).kind);
