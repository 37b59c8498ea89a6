import type { WebFrameMain } from "electron";
import type { PageEvent } from "../../wire/channels";
import type { Sender, TrustedWindowRegistry } from "./trusted-window-registry";

/**
 * The page document behind a message. Whatever is done for it ends with the document, and not when a preview inside the
 * page silences it for a while: whoever signs out just then must be signed out, and the page must hear of it.
 */
export interface PageDocument {
  /** One for each document. */
  readonly key: WebFrameMain;
  current(): boolean;
  /** Does nothing once the document has gone. */
  send<Payload>(event: PageEvent<Payload>, payload: Payload): void;
}

/** For a sender that has just passed its test, so that it has a frame. */
export const pageDocument = (
  registry: TrustedWindowRegistry,
  { sender, senderFrame }: Sender,
): PageDocument => {
  const frame = senderFrame as WebFrameMain;
  const { id } = sender;
  const generation = registry.generationOf(id);
  const current = () => registry.generationOf(id) === generation;
  return {
    key: frame,
    current,
    send({ channel }, payload) {
      try {
        if (current()) frame.send(channel, payload);
      } catch {
        // It has gone just now.
      }
    },
  };
};
