import { DESKTOP_BRIDGE_VERSION, type DesktopNotifications } from "@rurove/desktop-contract/bridge";
import { MESSAGES } from "../wire/channels";
import type { ShellChannels } from "./shell-channels";

/** `window.ruroveNotifications` */
export const createNotificationFacade = ({ tell }: ShellChannels): DesktopNotifications =>
  Object.freeze({
    version: DESKTOP_BRIDGE_VERSION,
    bringForward: () => tell(MESSAGES.bringForward, undefined),
  });
