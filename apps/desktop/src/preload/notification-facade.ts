import { DESKTOP_BRIDGE_VERSION, type DesktopNotifications } from "@rurove/desktop-contract/bridge";
import { BRING_FORWARD_CHANNEL } from "../wire/notifications";
import type { Transport } from "./bridge-calls";

/** `window.ruroveNotifications` */
export const createNotificationFacade = (transport: Pick<Transport, "send">): DesktopNotifications =>
  Object.freeze({
    version: DESKTOP_BRIDGE_VERSION,
    bringForward() {
      try {
        transport.send(BRING_FORWARD_CHANNEL);
      } catch {
        // The window stays where it is.
      }
    },
  });
