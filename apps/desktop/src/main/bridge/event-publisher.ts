import {
  DESKTOP_BRIDGE_VERSION,
  type DesktopEvent,
  type DesktopPayload,
} from "@rurove/desktop-contract/bridge";
import type { WebContents } from "electron";
import { bridgeEvent, type PageEvent } from "../../wire/channels";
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

/** Tells the page on show, if it may hear this and, given a generation, is still the one that was meant. */
export const tellPage = <Payload>(
  registry: TrustedWindowRegistry,
  contents: WebContents,
  { channel, right, payload: isPayload }: PageEvent<Payload>,
  payload: Payload,
  generation?: number,
): boolean => {
  try {
    const self = { sender: contents, senderFrame: contents.mainFrame };
    const { frame } = registry.assert(self, right, generation);
    if (!isPayload(payload)) return false;
    frame.send(channel, payload);
    return true;
  } catch {
    return false;
  }
};

export const createEventPublisher = (registry: TrustedWindowRegistry): EventPublisher => ({
  publish: (contents, event, payload, generation) =>
    generation !== undefined &&
    tellPage(
      registry,
      contents,
      bridgeEvent(event),
      { version: DESKTOP_BRIDGE_VERSION, payload },
      generation,
    ),
});
