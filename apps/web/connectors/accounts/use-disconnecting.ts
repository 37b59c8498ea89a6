import { disconnectConnector, listConnectors } from "@rurove/api-client/resources/connectors";
import { useState } from "react";
import { changed } from "../../service/changed";
import { getApiClient } from "../../service/registry";

type Step = "asking" | "busy" | "failed";

/** One account at a time, after a question below its name. */
export function useDisconnecting() {
  const [{ account, state }, set] = useState<{ account: string | null; state: Step | "done" | null }>({
    account: null,
    state: null,
  });
  return {
    account,
    state,
    isBusy: state === "busy",
    ask: (id: string) => set({ account: id, state: "asking" }),
    forget: () => set({ account: null, state: null }),
    async disconnect(id: string) {
      set({ account: id, state: "busy" });
      try {
        await disconnectConnector(getApiClient(), id);
        set({ account: null, state: "done" });
      } catch {
        set({ account: id, state: "failed" });
      }
      // An answer that got lost has disconnected it all the same.
      changed(listConnectors);
    },
  };
}

export type Disconnecting = ReturnType<typeof useDisconnecting>;
