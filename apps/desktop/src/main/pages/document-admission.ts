import type { WebContents } from "electron";
import type { TrustedWindowRegistry } from "../bridge/trusted-window-registry";
import type { Admission } from "./permission-policy";

/** Admits what the trusted main document itself asks for, and nobody inside or beside it. */
export const admitMainDocument =
  (contents: WebContents, registry: TrustedWindowRegistry): Admission =>
  (requester, requestingUrl) =>
    requester === contents &&
    requestingUrl === contents.mainFrame.url &&
    registry.trusts({ sender: contents, senderFrame: contents.mainFrame }, "download");
