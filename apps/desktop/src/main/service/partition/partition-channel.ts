import type { ApiFetch } from "@rurove/api-client/create-client";
import type { Session } from "electron";
import { SESSION_COOKIE } from "./cookie-write";
import { type CookieFenceLease, cookieResponseHistory, holdCookieResponses } from "./frame-isolation";
import { partitionFetch } from "./partition-fetch";
import { partitionRequest } from "./partition-request";
import { type TicketJar, ticketJar } from "./ticket-jar";

/** How sign-in talks to the service from one partition. */
export interface PartitionChannel {
  readonly fetch: ApiFetch;
  readonly jar: Pick<TicketJar, "get" | "set" | "remove">;
}

/** The channel of the partition that the pages' requests leave from. */
export interface PersistentChannel extends PartitionChannel {
  readonly jar: TicketJar;
  /** How many responses have written the ticket so far. */
  responseWrites(): number;
  /** Keeps responses from writing the ticket; fails while somebody else does. */
  holdResponses(): CookieFenceLease;
}

export const persistentChannel = (partition: Session, apiOrigin: string): PersistentChannel => ({
  fetch: partitionFetch(partitionRequest(partition)),
  jar: ticketJar(partition, apiOrigin),
  responseWrites: cookieResponseHistory(partition, apiOrigin, SESSION_COOKIE),
  holdResponses: () => holdCookieResponses(partition, apiOrigin, SESSION_COOKIE),
});
