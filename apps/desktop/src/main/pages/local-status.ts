import type { WebContents, WebFrameMain } from "electron";
import type { Sender } from "../bridge/trusted-window-registry";

/** Chromium's codes for a load that was cancelled and for one that failed. */
export const ABORTED = -3;
export const LOAD_FAILED = -2;

/**
 * - `remote`: the window shows or loads something else
 * - `showing`: the status page is on its way
 * - `status`: it is on show and may ask for one retry
 * - `retrying`: the application is loading again
 */
type Phase = "remote" | "showing" | "status" | "retrying" | "closed";

export interface LocalStatus {
  started(url: string, isMainFrame: boolean, isSameDocument: boolean): void;
  finished(): void;
  stopped(): void;
  /** True when the status page takes over. */
  failed(code: number, url: string, isMainFrame: boolean): boolean;
  isOnShow(): boolean;
  /** Whether this is the status page on show, which may ask for one retry. */
  mayRetry(sender: Sender): boolean;
  retry(): void;
  dispose(): void;
}

export interface LocalStatusOptions {
  readonly contents: WebContents;
  /** In the language on show. */
  readonly statusUrl: () => string;
  /** Where a retry leads. */
  readonly entryUrl: () => string;
  /** Ends all trust in the page that the status page replaces. */
  revoke(): void;
}

/** Replaces the window's page by the status page when it cannot be loaded, and leads back from there. */
export const createLocalStatus = ({
  contents,
  statusUrl: currentUrl,
  entryUrl,
  revoke,
}: LocalStatusOptions): LocalStatus => {
  let phase: Phase = "remote";
  let statusUrl = currentUrl();
  /** The one frame that may ask, and may ask once. */
  let retryFrame: WebFrameMain | null = null;
  let retriedUrl = "";

  const enter = (next: Phase, frame: WebFrameMain | null = null): void => {
    phase = next;
    retryFrame = frame;
  };
  const load = (url: string): void => {
    // How a load ends arrives by the window's events.
    contents.loadURL(url).catch(() => {});
  };
  const show = (): void => {
    revoke();
    enter("showing");
    statusUrl = currentUrl();
    load(statusUrl);
  };
  const isOnShow = (): boolean => contents.getURL() === statusUrl;

  return {
    isOnShow,

    started(url, isMainFrame, isSameDocument) {
      if (!isMainFrame || phase === "closed") return;
      if (url === statusUrl && phase === "showing") enter("showing");
      else if (url === statusUrl && !isSameDocument && (phase === "status" || phase === "retrying")) {
        enter("showing");
      } else if (url === retriedUrl && phase === "retrying") enter("retrying");
      else enter("remote");
    },

    finished() {
      if (contents.isDestroyed()) return;
      if (phase === "retrying" && !isOnShow()) enter("remote");
      else if (phase === "showing" && isOnShow() && contents.mainFrame.url === statusUrl) {
        enter("status", contents.mainFrame);
      }
    },

    stopped() {
      if (phase === "retrying" && !contents.isDestroyed() && isOnShow()) show();
    },

    failed(code, url, isMainFrame) {
      if (!isMainFrame || phase === "closed" || contents.isDestroyed()) return false;
      // It was on show, so its process has ended; what the browser puts in its place leads nowhere.
      if (url === statusUrl && phase === "status") {
        show();
        return true;
      }
      if (url === statusUrl) {
        if (code !== ABORTED || phase !== "showing") enter("remote");
        return false;
      }
      if (code === ABORTED && phase !== "retrying") return false;
      show();
      return true;
    },

    mayRetry: ({ sender, senderFrame }) =>
      phase === "status" &&
      sender === contents &&
      !contents.isDestroyed() &&
      senderFrame !== null &&
      senderFrame === retryFrame &&
      senderFrame === contents.mainFrame &&
      senderFrame.url === statusUrl &&
      isOnShow() &&
      senderFrame.frames.length === 0,

    retry() {
      enter("retrying");
      retriedUrl = entryUrl();
      load(retriedUrl);
    },

    dispose() {
      enter("closed");
    },
  };
};
