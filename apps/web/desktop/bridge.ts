import {
  DESKTOP_BRIDGE_VERSION,
  type DesktopBridge,
  desktopEventsFor,
  desktopMethodsFor,
} from "@rurove/desktop-contract/bridge";
import type { WindowObjects } from "@rurove/desktop-contract/window-objects";

const DESKTOP_BRIDGE_METHODS = [...desktopMethodsFor("main"), ...desktopEventsFor("main")];

/** Stored values only: a member computed on reading could answer differently the next time. */
export function hasDesktopBridgeMethods(value: unknown, methods: readonly string[]): boolean {
  try {
    if (typeof value !== "object" || value === null || Array.isArray(value)) return false;
    const stored = (name: string) => Object.getOwnPropertyDescriptor(value, name)?.value;
    return (
      stored("version") === DESKTOP_BRIDGE_VERSION &&
      methods.every((method) => typeof stored(method) === "function")
    );
  } catch {
    return false;
  }
}

/** Null when it is not one that this page understands. */
export function getDesktopBridge(): DesktopBridge | null {
  const { ruroveDesktop: bridge } = globalThis as unknown as WindowObjects;
  return hasDesktopBridgeMethods(bridge, DESKTOP_BRIDGE_METHODS) ? bridge : null;
}
