import type { WebContents } from "electron";
import type { TrustedWindowRegistry } from "../bridge/trusted-window-registry";

export interface MiniDocumentOptions {
  readonly contents: WebContents;
  /** The one address that the window may show, its locale included. */
  readonly url: string;
  readonly registry: TrustedWindowRegistry;
  /** True once for each document that the shell itself has served. */
  readonly claimDocument: (url: string) => boolean;
  /** The document can be trusted from now on. */
  readonly admitted: () => void;
  /** There is nothing in the window that could be trusted. */
  readonly lost: () => void;
}

const EMPTY_FRAMES = ["about:blank", "about:srcdoc"];

/** Keeps the small window on its one document, and the registry's trust on that alone. */
export const guardMiniDocument = ({
  contents,
  url: own,
  registry,
  claimDocument,
  admitted,
  lost,
}: MiniDocumentOptions): void => {
  const { id } = contents;
  const revoke = (): void => registry.revoke(id);

  contents.on("will-frame-navigate", (details) => {
    const allowed = details.isMainFrame ? details.url === own : EMPTY_FRAMES.includes(details.url);
    if (!allowed) details.preventDefault();
  });
  contents.on("will-redirect", (details) => details.preventDefault());
  contents.setWindowOpenHandler(() => ({ action: "deny" }));

  contents.on("did-start-navigation", ({ isMainFrame, isSameDocument }) => {
    if (isMainFrame && !isSameDocument) revoke();
  });
  contents.on("did-navigate", (_event, url) => {
    revoke();
    if (url !== own) return;
    if (claimDocument(url)) {
      registry.register(contents, "mini");
      admitted();
    } else {
      lost();
    }
  });
  contents.on("did-navigate-in-page", (_event, _url, isMainFrame) => {
    if (isMainFrame && !registry.reconcile(contents, "mini")) revoke();
  });
  contents.on("did-fail-load", (_event, _code, _description, _url, isMainFrame) => {
    if (!isMainFrame) return;
    revoke();
    lost();
  });
  contents.on("render-process-gone", () => {
    revoke();
    lost();
  });
  contents.once("destroyed", revoke);
};
