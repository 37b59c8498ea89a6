import type { Protocol } from "devtools-protocol";
import { fromBrowser } from "../browser/address";
import type { DevtoolsSession } from "../browser/devtools";
import type { ByteConnection } from "../ipc/byte-server";
import innerFrame from "../page/inner-frame?script";
import { BRIDGE_WORLD } from "../page/messages";
import { type CommittedDocument, Frame } from "./frame";

/** How the protocol writes the origin of a document whose address has none. */
const OPAQUE = "://";

const documentOf = (
  { url, urlFragment = "", securityOrigin, loaderId }: Protocol.Page.Frame,
  parent: Frame | null,
): CommittedDocument => {
  // Without an address of its own a document belongs to the page around it.
  const inherited = /^about:(?:blank|srcdoc)\b/.test(url) ? parent?.origin : undefined;
  return {
    url: fromBrowser(url + urlFragment),
    origin: securityOrigin === OPAQUE ? (inherited ?? "null") : fromBrowser(securityOrigin),
    token: loaderId,
  };
};

export interface FrameTree {
  /** The page's top document; there is one from the start, and the last one stays when the page has gone. */
  readonly main: Frame;
  find(frameId: string): Frame | null;
  isMain(frameId: string): boolean;
  /** Puts the committed document in the place of the one before it. */
  commit(frame: Protocol.Page.Frame): Frame;
  /** Starts to follow which frames come and go. */
  follow(page: DevtoolsSession, mainFrameId: string): void;
}

export const createFrameTree = (connection: Pick<ByteConnection, "deliver">): FrameTree => {
  const frames = new Map<string, Frame>();
  const parents = new Map<string, string>();
  let main = new Frame(null, connection);
  let mainId = "";

  const parentOf = (frameId: string) => frames.get(parents.get(frameId) ?? "") ?? null;

  const create = (frameId: string): Frame => {
    const parent = parentOf(frameId);
    const frame = new Frame(parent, connection);
    frames.get(frameId)?.detach();
    frames.set(frameId, frame);
    parent?.children.add(frame);
    if (frameId === mainId) main = frame;
    return frame;
  };

  const commit = (description: Protocol.Page.Frame): Frame => {
    const current = frames.get(description.id);
    const frame = current?.frameToken === "" ? current : create(description.id);
    frame.load(documentOf(description, parentOf(description.id)));
    return frame;
  };

  const followFrames = (session: DevtoolsSession) => {
    session.on("Page.frameAttached", ({ frameId, parentFrameId }) => {
      parents.set(frameId, parentFrameId);
      create(frameId);
    });
    session.on("Page.frameDetached", ({ frameId, reason }) => {
      // It goes on in another process.
      if (reason === "swap") return;
      frames.get(frameId)?.detach();
      frames.delete(frameId);
      parents.delete(frameId);
    });
    session.on("Target.attachedToTarget", ({ sessionId }) => {
      const inner = session.child(sessionId);
      followFrames(inner);
      inner.on("Page.frameNavigated", ({ frame }) => void commit(frame));
      inner.tell("Page.enable", {});
      inner.tell("Page.addScriptToEvaluateOnNewDocument", { source: innerFrame, worldName: BRIDGE_WORLD });
      inner.tell("Runtime.runIfWaitingForDebugger");
    });
    session.tell("Target.setAutoAttach", { autoAttach: true, waitForDebuggerOnStart: true, flatten: true });
  };

  return {
    get main() {
      return main;
    },
    find: (frameId) => frames.get(frameId) ?? null,
    isMain: (frameId) => frameId === mainId,
    commit,
    follow(page, mainFrameId) {
      mainId = mainFrameId;
      frames.set(mainFrameId, main);
      followFrames(page);
    },
  };
};
