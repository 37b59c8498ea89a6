import type { Protocol } from "devtools-protocol";
import { fromBrowser } from "../browser/address";
import type { DevtoolsSession } from "../browser/devtools";
import { type CommittedDocument, Frame } from "./frame";

/** How the protocol writes the origin of a document that has none. */
const OPAQUE = "://";

const documentOf = ({
  url,
  urlFragment = "",
  securityOrigin,
  loaderId,
}: Protocol.Page.Frame): CommittedDocument => ({
  url: fromBrowser(url + urlFragment),
  origin: securityOrigin === OPAQUE ? "null" : fromBrowser(securityOrigin),
  token: loaderId,
});

export interface FrameTree {
  /** The page's top document; there is one from the start, and the last one stays when the page has gone. */
  readonly main: Frame;
  find(frameId: string): Frame | null;
  isMain(frameId: string): boolean;
  /** Puts the committed document in the place of the one before it. */
  commit(frame: Protocol.Page.Frame): Frame;
}

export const createFrameTree = (): FrameTree & {
  follow(session: DevtoolsSession, mainFrameId: string): void;
} => {
  const frames = new Map<string, Frame>();
  let main = new Frame(null, { url: "", origin: "null", token: "" });
  let mainId = "";

  const commit = (description: Protocol.Page.Frame): Frame => {
    const parent = frames.get(description.parentId ?? "") ?? null;
    frames.get(description.id)?.detach();
    const frame = new Frame(parent, documentOf(description));
    frames.set(description.id, frame);
    parent?.children.add(frame);
    if (!description.parentId) {
      main.detach();
      main = frame;
    }
    return frame;
  };

  return {
    get main() {
      return main;
    },
    find: (frameId) => frames.get(frameId) ?? null,
    isMain: (frameId) => frameId === mainId,
    commit,
    follow(session, mainFrameId) {
      mainId = mainFrameId;
      session.on("Page.frameAttached", ({ frameId, parentFrameId }) => {
        const parent = frames.get(parentFrameId);
        if (!parent) return;
        // Until it loads something, a new frame holds an empty document of its parent's origin.
        const frame = new Frame(parent, { url: "about:blank", origin: parent.origin, token: frameId });
        frames.set(frameId, frame);
        parent.children.add(frame);
      });
      session.on("Page.frameDetached", ({ frameId, reason }) => {
        if (reason === "swap") return;
        frames.get(frameId)?.detach();
        frames.delete(frameId);
      });
    },
  };
};
