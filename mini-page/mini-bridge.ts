import { type DesktopMiniBridge, desktopEventsFor, desktopMethodsFor } from "@rurove/desktop-contract/bridge";
import type { WindowObjects } from "@rurove/desktop-contract/window-objects";
import { hasDesktopBridgeMethods } from "@rurove/web/desktop/bridge.ts";

const MINI_BRIDGE_METHODS = [...desktopMethodsFor("mini"), ...desktopEventsFor("mini")];

/** Null outside the small window of the desktop application. */
export function getMiniBridge(): DesktopMiniBridge | null {
  const { ruroveDesktopMini: bridge } = globalThis as Partial<WindowObjects>;
  return bridge && hasDesktopBridgeMethods(bridge, MINI_BRIDGE_METHODS) ? bridge : null;
}
