import { listConnectors } from "@rurove/api-client/resources/connectors";
import type { ConnectorProvider } from "@rurove/desktop-contract/connectors";
import type { ErrorCode } from "@rurove/desktop-contract/result";
import { useRef, useState } from "react";
import { changed } from "../../service/changed";
import { connectAccount } from "./connect-account";

interface ConnectingState {
  /** What the member is asked for in the browser */
  waiting: { provider: ConnectorProvider; address: string } | null;
  /** How the last one has ended */
  outcome: { error: ErrorCode | null } | null;
}

/**
 * Connecting goes through the browser, and nobody hears of a browser that was simply closed. So nothing here waits for
 * it: the member can begin again, or with another service, which ends the one before.
 */
export function useConnecting() {
  const [state, setState] = useState<ConnectingState>({ waiting: null, outcome: null });
  const newest = useRef(0);

  const connect = async (provider: ConnectorProvider, address: string): Promise<boolean> => {
    const attempt = ++newest.current;
    setState({ waiting: { provider, address }, outcome: null });
    const error = await connectAccount(provider, address);
    // Whatever has become of it, and even if the settings are closed by now.
    changed(listConnectors);
    if (attempt !== newest.current) return false;
    setState({ waiting: null, outcome: error === "request_stale" ? null : { error } });
    return error === null;
  };
  return { ...state, connect, forgetOutcome: () => setState((now) => ({ ...now, outcome: null })) };
}

export type Connecting = ReturnType<typeof useConnecting>;
