import type { IpcMainEvent, IpcMainInvokeEvent, WebFrameMain } from "electron";
import type { TrustedWindowRegistry } from "../bridge/trusted-window-registry";

/**
 * The page document behind a call. Whatever is done for it ends with the document, and not when a preview inside the
 * page silences it for a while: whoever signs out just then must be signed out, and the page must hear of it.
 */
export interface LocalApiOwner {
  /** One for each document. */
  readonly key: WebFrameMain;
  current(): boolean;
  /** Does nothing once the document has gone. */
  send(channel: string, payload: unknown): void;
}

/** Null when the sender is not one of the application's own documents. */
export type Authority = (event: IpcMainEvent | IpcMainInvokeEvent) => LocalApiOwner | null;

export const createAuthority =
  (registry: TrustedWindowRegistry): Authority =>
  (event) => {
    if (!registry.trusts(event, "localApi")) return null;
    const { frame, generation } = registry.assert(event, "localApi");
    const { id } = event.sender;
    const current = () => registry.generationOf(id) === generation;
    return {
      key: frame,
      current,
      send(channel, payload) {
        try {
          if (current()) frame.send(channel, payload);
        } catch {
          // It has gone just now.
        }
      },
    };
  };
