import { SUPPORT_MAILTO } from "@rurove/desktop-contract/support";
import type { WebContents, WebFrameMain } from "electron";
import { isLocalMainDocument } from "../../wire/local-documents";
import type { TrustedWindowRegistry } from "../bridge/trusted-window-registry";
import { ABORTED, LOAD_FAILED, type LocalStatus } from "./local-status";

/** A module that lives and dies with the document on show. */
export interface DocumentFollower {
  /** Another document may be about to take its place. */
  leaving?(): void;
  /** One has, or the page's process is gone. */
  replaced?(): void;
  /** A navigation was called off; the document stays. */
  retained?(): void;
}

export interface NavigationGuards {
  readonly contents: WebContents;
  readonly registry: TrustedWindowRegistry;
  readonly status: LocalStatus;
  readonly followers: readonly DocumentFollower[];
  /** True once for each document that the shell itself has served. */
  claimDocument(url: string): boolean;
  /** Whether this frame inside the page may go there. */
  admitsFrame(url: string, frame: WebFrameMain | null): boolean;
  handOff(url: string): void;
  /** The document on show has taken another address of its own. */
  moved(url: string): void;
}

/**
 * Keeps the window on the packaged pages and the registry's trust on the document that is really on show.
 * Loads that the shell starts raise none of the preventable events.
 */
export const installNavigationGuards = (guards: NavigationGuards): void => {
  const { contents, registry, status, followers, handOff } = guards;
  let uncommitted = false;

  const tell = (event: keyof DocumentFollower): void => {
    for (const follower of followers) follower[event]?.();
  };
  const revoke = (): void => registry.revoke(contents.id);
  const retain = (): void => {
    registry.reconcile(contents, "main");
    tell("retained");
  };
  /** Loading has ended: without a commit, the document from before is still there. */
  const settle = (): void => {
    if (!uncommitted || contents.isDestroyed()) return;
    uncommitted = false;
    if (registry.generationOf(contents.id) === undefined) registry.reconcile(contents, "main");
  };

  contents.on("will-frame-navigate", (details) => {
    if (!details.isMainFrame && !guards.admitsFrame(details.url, details.frame)) details.preventDefault();
  });

  contents.on("will-navigate", (details) => {
    if (details.initiator && details.initiator !== contents.mainFrame) {
      details.preventDefault();
    } else if (!isLocalMainDocument(details.url)) {
      details.preventDefault();
      retain();
      handOff(details.url);
    }
  });

  contents.on("will-redirect", (details) => {
    details.preventDefault();
    if (details.isMainFrame) retain();
  });

  contents.setWindowOpenHandler(({ url }) => {
    if (url === SUPPORT_MAILTO) handOff(url);
    return { action: "deny" };
  });

  contents.on("did-start-navigation", ({ url, isMainFrame, isSameDocument }) => {
    status.started(url, isMainFrame, isSameDocument);
    if (!isMainFrame || isSameDocument) return;
    uncommitted = true;
    registry.suspend(contents.id);
    tell("leaving");
  });

  contents.on("did-navigate", (_event, url) => {
    uncommitted = false;
    revoke();
    tell("replaced");
    if (!isLocalMainDocument(url)) return;
    // The address gives no status: the platform has one only for http.
    if (guards.claimDocument(url)) registry.register(contents, "main");
    else status.failed(LOAD_FAILED, url, true);
  });

  contents.on("did-navigate-in-page", (_event, url, isMainFrame) => {
    if (!isMainFrame) return;
    if (isLocalMainDocument(url) && registry.reconcile(contents, "main")) guards.moved(url);
    else revoke();
  });

  contents.on("did-finish-load", () => status.finished());
  contents.on("did-stop-loading", () => {
    settle();
    status.stopped();
  });
  contents.on("did-fail-load", (_event, code, _description, url, isMainFrame) => {
    if (!isMainFrame) return;
    if (status.failed(code, url, isMainFrame) || code !== ABORTED) {
      uncommitted = false;
      revoke();
    } else {
      settle();
    }
  });

  contents.on("render-process-gone", () => {
    revoke();
    tell("replaced");
    const url = contents.getURL();
    // The platform has to be done with the old process first.
    setImmediate(() => status.failed(LOAD_FAILED, url, true));
  });
};
