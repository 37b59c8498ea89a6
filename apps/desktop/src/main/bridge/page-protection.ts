import type { DesktopProtection } from "@rurove/desktop-contract/validate";
import type { WebContents } from "electron";
import type { BridgeHandlers } from "./bridge-handlers";
import type { TrustedWindowRegistry } from "./trusted-window-registry";

export interface PageProtection {
  /** Null until the document on show has said something. */
  current(): DesktopProtection | null;
  dispose(): void;
}

/** Keeps what the page last said that leaving it would harm. A report is worth nothing after its document. */
export const installPageProtection = (
  contents: WebContents,
  registry: TrustedWindowRegistry,
  bridge: BridgeHandlers,
  changed: () => void,
): PageProtection => {
  let report: { readonly generation: number; readonly value: DesktopProtection } | null = null;
  bridge.registerModule("setProtection", (value, event) => {
    const { generation } = registry.assert(event, "setProtection");
    report = { generation, value };
    changed();
    return null;
  });
  return {
    current: () => (report && report.generation === registry.generationOf(contents.id) ? report.value : null),
    dispose: () => bridge.registerModule("setProtection"),
  };
};
