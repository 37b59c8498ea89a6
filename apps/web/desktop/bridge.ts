import {
  DESKTOP_BRIDGE_VERSION,
  type DesktopBridge,
  desktopEventsFor,
  desktopMethodsFor,
} from "@rurove/desktop-contract/bridge";
import type { WindowObjects } from "@rurove/desktop-contract/window-objects";

const DESKTOP_BRIDGE_METHODS = [...desktopMethodsFor("main"), ...desktopEventsFor("main")];

export type DesktopEnvironmentKind =
  | { kind: "desktop"; bridge: DesktopBridge }
  /** A bridge is there, but not one that this page understands. */
  | { kind: "incompatible" }
  | { kind: "web" };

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

export function probeDesktopBridge(): { present: boolean; bridge: DesktopBridge | null } {
  try {
    const { ruroveDesktop: bridge } = globalThis as Partial<WindowObjects>;
    const present = bridge !== undefined;
    return {
      present,
      bridge: present && hasDesktopBridgeMethods(bridge, DESKTOP_BRIDGE_METHODS) ? bridge : null,
    };
  } catch {
    return { present: true, bridge: null };
  }
}

export function desktopEnvironmentKind(): DesktopEnvironmentKind {
  const { present, bridge } = probeDesktopBridge();
  if (bridge) return { kind: "desktop", bridge };
  return { kind: present ? "incompatible" : "web" };
}

export const getDesktopBridge = (): DesktopBridge | null => probeDesktopBridge().bridge;
