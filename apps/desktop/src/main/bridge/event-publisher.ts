import type { DesktopEvent, DesktopPayload } from "@rurove/desktop-contract/bridge";
import { DESKTOP_BRIDGE_VERSION, DESKTOP_EVENTS, IPC_PREFIX } from "@rurove/desktop-contract/bridge";
import type { WebContents } from "electron";
import type { TrustedWindowRegistry } from "./trusted-window-registry";

export interface EventPublisher {
  /** False when the document of this generation is gone or may not hear this event; then nothing was sent. */
  publish<E extends DesktopEvent>(
    contents: WebContents,
    event: E,
    payload: DesktopPayload<E>,
    generation: number | undefined,
  ): boolean;
}

export const createEventPublisher = (registry: TrustedWindowRegistry): EventPublisher => ({
  publish(contents, event, payload, generation) {
    if (generation === undefined || !DESKTOP_EVENTS[event](payload)) return false;
    try {
      const { frame } = registry.assert(
        { sender: contents, senderFrame: contents.mainFrame },
        event,
        generation,
      );
      frame.send(IPC_PREFIX + event, { version: DESKTOP_BRIDGE_VERSION, payload });
      return true;
    } catch {
      return false;
    }
  },
});
