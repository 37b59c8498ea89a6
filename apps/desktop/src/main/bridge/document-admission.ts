import type { WebContents } from "electron";
import type { Admission } from "../window/permission-policy";
import type { TrustedWindowRegistry } from "./trusted-window-registry";

/** Admits what the trusted main document itself asks for, and nobody inside or beside it. */
export const admitMainDocument =
  (contents: WebContents, registry: TrustedWindowRegistry): Admission =>
  (requester, requestingUrl) =>
    requester === contents &&
    requestingUrl === contents.mainFrame.url &&
    registry.trusts({ sender: contents, senderFrame: contents.mainFrame }, "download");
