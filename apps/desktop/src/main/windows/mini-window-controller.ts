import { randomUUID } from "node:crypto";
import type { DesktopMiniContext, DesktopMiniSnapshot } from "@rurove/desktop-contract/mini-window";
import type { ErrorCode } from "@rurove/desktop-contract/result";
import type { WebContents } from "electron";
import type { HandlersOf } from "../bridge/bridge-handlers";
import { DesktopHandlerError } from "../bridge/desktop-error";
import type { EventPublisher } from "../bridge/event-publisher";
import type { TrustedWindowRegistry } from "../bridge/trusted-window-registry";

/** How long the recording's page may take to carry out a command. */
export const DESKTOP_MINI_COMMAND_TIMEOUT_MS = 30_000;

export interface MiniWindowHandle {
  readonly contents: WebContents;
  show(): void;
  close(): void;
  isDestroyed(): boolean;
}

export interface MiniWindowControllerOptions {
  readonly main: { readonly contents: WebContents; restore(): void };
  readonly registry: TrustedWindowRegistry;
  readonly events: EventPublisher;
  readonly openWindow: () => MiniWindowHandle;
}

export interface MiniWindowController {
  readonly handlers: HandlersOf<"miniWindow">;
  /** The small page can be spoken to. */
  miniReady(contents: WebContents): void;
  miniClosed(contents: WebContents): void;
  /** The page that records is being replaced or has lost its process. */
  ownerLost(): void;
  dispose(): void;
}

interface PendingCommand {
  readonly id: string;
  /** The document that was asked to carry it out. */
  readonly owner: number;
  /** Without a code the command has been carried out. */
  settle(code?: ErrorCode): void;
}

const isSameContext = (one: DesktopMiniContext | null, other: DesktopMiniContext): boolean =>
  one?.sessionId === other.sessionId && one.generation === other.generation;

/** Carries the state of a recording from its page to the small window, and commands back, one at a time. */
export const createMiniWindowController = ({
  main,
  registry,
  events,
  openWindow,
}: MiniWindowControllerOptions): MiniWindowController => {
  let context: DesktopMiniContext | null = null;
  let latest: DesktopMiniSnapshot | null = null;
  let window: MiniWindowHandle | null = null;
  /** The recording's page is gone, and the window stays to tell how the recording ended. */
  let orphaned = false;
  let pending: PendingCommand | null = null;

  const openedWindow = (): MiniWindowHandle | null => (window?.isDestroyed() ? null : window);

  /** Ends what belonged to the meeting so far, and tells whoever still waits for a command why. */
  const reset = (reason: ErrorCode): void => {
    pending?.settle(reason);
    context = null;
    latest = null;
    orphaned = false;
  };

  const closeWindow = (): void => {
    const closing = openedWindow();
    window = null;
    closing?.close();
  };

  const deliver = (): void => {
    const contents = openedWindow()?.contents;
    if (contents && latest)
      events.publish(contents, "onSnapshot", latest, registry.generationOf(contents.id));
  };

  return {
    handlers: {
      showMini(input) {
        if (orphaned || !isSameContext(context, input)) {
          reset("session_stale");
          context = input;
        }
        const shown = openedWindow();
        if (shown) shown.show();
        else window = openWindow();
        return null;
      },

      updateMini(snapshot) {
        if (orphaned || !openedWindow() || !isSameContext(context, snapshot)) {
          throw new DesktopHandlerError("session_stale");
        }
        if (latest && snapshot.revision <= latest.revision) throw new DesktopHandlerError("request_stale");
        latest = snapshot;
        deliver();
        // Whoever stops a recording wants to go on in the main window; a recording that ended by itself has to say so.
        if (snapshot.stopReason === "user") {
          reset("session_stale");
          closeWindow();
        }
        return null;
      },

      resolveMiniCommand({ id, result, ...answered }, event) {
        const { generation } = registry.assert(event, "resolveMiniCommand");
        if (pending?.id !== id || pending.owner !== generation || !isSameContext(context, answered)) {
          throw new DesktopHandlerError("request_stale");
        }
        pending.settle(result.ok ? undefined : result.error.code);
        return null;
      },

      sendCommand({ command, ...sent }, event) {
        if (event.sender !== openedWindow()?.contents) throw new DesktopHandlerError("untrusted_sender");
        if (!isSameContext(context, sent)) throw new DesktopHandlerError("session_stale");
        // Nobody may be left without a window because a page does not answer.
        if (command === "restore") {
          main.restore();
          return null;
        }
        if (orphaned) throw new DesktopHandlerError("session_stale");
        if (pending) throw new DesktopHandlerError("operation_busy");
        const owner = registry.generationOf(main.contents.id);
        if (owner === undefined) throw new DesktopHandlerError("owner_unavailable");

        return new Promise<null>((resolve, reject) => {
          const settle = (code?: ErrorCode): void => {
            clearTimeout(timer);
            pending = null;
            if (code) reject(new DesktopHandlerError(code));
            else resolve(null);
          };
          const timer = setTimeout(settle, DESKTOP_MINI_COMMAND_TIMEOUT_MS, "operation_timeout");
          const id = randomUUID();
          pending = { id, owner, settle };
          if (!events.publish(main.contents, "onMiniCommand", { ...sent, id, command }, owner)) {
            settle("owner_unavailable");
          }
        });
      },
    },

    miniReady(contents) {
      if (contents === window?.contents) deliver();
    },

    miniClosed(contents) {
      if (contents !== window?.contents) return;
      window = null;
      reset("operation_cancelled");
    },

    ownerLost() {
      pending?.settle("owner_unavailable");
      if (openedWindow() && latest?.state === "stopped") {
        orphaned = true;
        return;
      }
      reset("owner_unavailable");
      closeWindow();
    },

    dispose() {
      reset("owner_unavailable");
      closeWindow();
    },
  };
};
