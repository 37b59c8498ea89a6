import { KEPT_STORES, keysOf } from "./kept-database";
import { writeKept } from "./write-kept";

/** For whoever deletes a meeting, or cancels its start: nothing of it waits here any longer. */
export const forgetMeeting = (sessionId: string): Promise<boolean> =>
  writeKept((stores) => KEPT_STORES.map((name) => stores.objectStore(name).delete(keysOf(sessionId))));
