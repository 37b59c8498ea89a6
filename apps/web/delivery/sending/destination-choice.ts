import type { DestinationSendRequest } from "@rurove/api-client/resources/minutes-destinations";

/** What goes where, apart from whose it is. */
export type DestinationChoice = Omit<DestinationSendRequest, "version" | "binding_id" | "request_key">;

/** Two choices with the same key send the same to the same place. */
export const destinationChoiceKey = (choice: DestinationChoice): string =>
  JSON.stringify(
    Object.entries(choice)
      .filter(([, value]) => value != null)
      .sort(([one], [other]) => (one < other ? -1 : 1)),
  );
