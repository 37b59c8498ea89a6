import type { Session } from "electron";
import { observeRequests } from "./frame-isolation";
import { ticketJar } from "./ticket-jar";

/**
 * Hears of everything after which somebody else may be signed in: a change of the ticket in the jar, and already a
 * response that is about to change it.
 */
export const watchTicket = (partition: Session, apiOrigin: string, changed: () => void): (() => void) => {
  const stopJar = ticketJar(partition, apiOrigin).watch(changed);
  const stopResponses = observeRequests(partition, { authChanged: changed });
  return () => {
    stopJar();
    stopResponses();
  };
};
