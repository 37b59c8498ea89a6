import type { ApiClient } from "@rurove/api-client/create-client";
import type { KeptOwner } from "../kept-here/kept-database";

/** Sends what waits on this computer, once the window has the scripts that it needn't begin with. Answers with the way to stop. */
export function deliverLater(client: ApiClient, owner: KeptOwner): () => void {
  let isOver = false;
  let stop = () => {};
  void import("../recording-engine/deliver-kept-recordings").then(
    ({ deliverKeptRecordings }) => {
      if (!isOver) stop = deliverKeptRecordings(client, owner);
    },
    // An update is replacing the scripts: what waits goes on waiting until the window begins anew.
    () => {},
  );
  return () => {
    isOver = true;
    stop();
  };
}
