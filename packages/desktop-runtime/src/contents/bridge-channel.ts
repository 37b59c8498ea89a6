import type { DevtoolsSession } from "../browser/devtools";
import { BRIDGE_WORLD, FROM_HOST, type FromPage, TO_HOST } from "../page/messages";
import type { Frame } from "./frame";
import type { FrameTree } from "./frame-tree";

/**
 * The messages of a page's top document. A commit is always reported before the first message of the document
 * that it brings, so the frame on record is the one that speaks.
 */
export const openBridgeChannel = (
  page: DevtoolsSession,
  frames: FrameTree,
  handlers: {
    /** A new document can be spoken to. */
    started(): void;
    heard(frame: Frame, message: FromPage): void;
  },
): void => {
  const worlds = new Map<number, Frame>();

  page.on("Runtime.executionContextCreated", ({ context: { id, name, auxData } }) => {
    if (name !== BRIDGE_WORLD || !frames.isMain(auxData?.frameId)) return;
    worlds.set(id, frames.main);
    frames.main.connect((message) =>
      page.tell("Runtime.callFunctionOn", {
        executionContextId: id,
        functionDeclaration: FROM_HOST,
        arguments: [{ value: message }],
      }),
    );
    handlers.started();
  });
  page.on("Runtime.executionContextDestroyed", ({ executionContextId }) => {
    worlds.delete(executionContextId);
  });
  page.on("Runtime.executionContextsCleared", () => worlds.clear());

  // The browser would keep what a page logs, and everything it refers to, for as long as we listen.
  page.on("Runtime.consoleAPICalled", () => page.tell("Runtime.discardConsoleEntries"));

  page.on("Runtime.bindingCalled", ({ name, payload, executionContextId }) => {
    const frame = worlds.get(executionContextId);
    if (name === TO_HOST && frame) handlers.heard(frame, JSON.parse(payload));
  });
  page.tell("Runtime.addBinding", { name: TO_HOST, executionContextName: BRIDGE_WORLD });
};
