import type { DesktopMiniBridge } from "@rurove/desktop-contract/bridge";
import { hasDesktopBridgeMethods } from "@rurove/web/desktop/bridge.ts";

const MINI_BRIDGE_METHODS = ["onSnapshot", "sendCommand"] satisfies (keyof DesktopMiniBridge)[];

/** Null outside the small window of the desktop application. */
export function getMiniBridge(): DesktopMiniBridge | null {
  const { ruroveDesktopMini: bridge } = globalThis as { ruroveDesktopMini?: DesktopMiniBridge };
  return bridge && hasDesktopBridgeMethods(bridge, MINI_BRIDGE_METHODS) ? bridge : null;
}
