import { DESKTOP_BRIDGE_VERSION, type DesktopBridge } from "@rurove/desktop-contract/bridge";

export const DESKTOP_BRIDGE_METHODS = [
  "getCapabilities",
  "onCapabilitiesChanged",
  "openExternal",
  "beginSignIn",
  "beginConnector",
  "setProtection",
  "onCloseRequest",
  "resolveClose",
  "onPowerEvent",
  "showMini",
  "updateMini",
  "onMiniCommand",
  "resolveMiniCommand",
] as const satisfies readonly (keyof DesktopBridge)[];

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
    const { ruroveDesktop } = globalThis as { ruroveDesktop?: unknown };
    const valid = hasDesktopBridgeMethods(ruroveDesktop, DESKTOP_BRIDGE_METHODS);
    return { present: ruroveDesktop !== undefined, bridge: valid ? (ruroveDesktop as DesktopBridge) : null };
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
