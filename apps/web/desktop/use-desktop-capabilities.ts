import type { DesktopCapabilities } from "@rurove/desktop-contract/capabilities";
import { useEffect, useState } from "react";
import { desktopEnvironmentKind } from "./bridge";
import { followDesktopCapabilities } from "./follow-desktop-capabilities";

export interface CapabilityState {
  kind: "web" | "incompatible" | "desktop";
  /** Null until the shell has told them. */
  capabilities: DesktopCapabilities | null;
}

export const WEB_CAPABILITIES: CapabilityState = { kind: "web", capabilities: null };

/** What the shell offers, following every change. */
export function useDesktopCapabilities(): CapabilityState {
  const [state, setState] = useState(WEB_CAPABILITIES);
  useEffect(() => {
    const environment = desktopEnvironmentKind();
    setState({ kind: environment.kind, capabilities: null });
    if (environment.kind !== "desktop") return;
    return followDesktopCapabilities(environment.bridge, (capabilities) =>
      setState({ kind: "desktop", capabilities }),
    );
  }, []);
  return state;
}
