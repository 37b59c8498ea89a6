import type { DesktopCapabilities } from "@rurove/desktop-contract/capabilities";
import { useEffect, useState } from "react";
import { getDesktopBridge } from "./bridge";
import { followDesktopCapabilities } from "./follow-desktop-capabilities";

/** What the shell offers, following every change; null until it has told. */
export function useDesktopCapabilities(): DesktopCapabilities | null {
  const [capabilities, setCapabilities] = useState<DesktopCapabilities | null>(null);
  useEffect(() => {
    const bridge = getDesktopBridge();
    return bridge ? followDesktopCapabilities(bridge, setCapabilities) : undefined;
  }, []);
  return capabilities;
}
