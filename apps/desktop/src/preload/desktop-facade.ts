import type { DesktopBridge } from "@rurove/desktop-contract/bridge";
import { bridgeOf } from "./bridge-calls";
import type { ShellChannels } from "./shell-channels";

/** `window.ruroveDesktop` */
export const createFacade = (shell: ShellChannels): DesktopBridge => {
  const bridge = bridgeOf(shell, "main");
  return Object.freeze({
    ...bridge,
    beginSignIn: (provider, returnPath) => bridge.beginSignIn({ provider, returnPath }),
  } satisfies DesktopBridge);
};
