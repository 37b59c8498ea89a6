import type { ConnectorHistoryEntry } from "@rurove/api-client/resources/connectors";
import type { Translator } from "../../messages";

/** What was sent */
export const deliveryTitle = (
  { item_title, minutes_delivery }: ConnectorHistoryEntry,
  t: Translator<"connectors">,
): string => item_title ?? t(minutes_delivery ? (`${minutes_delivery}Delivery` as const) : "removedItem");
