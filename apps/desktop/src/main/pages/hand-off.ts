import type { BrowserWindow } from "electron";
import type { Protection } from "../protection";
import type { DesktopConfig } from "../startup/desktop-config";
import { within } from "../waiting";
import { classifyNavigation } from "./page-addresses";

export const EXTERNAL_HANDOFF_DEADLINE_MS = 5000;

export interface HandOff {
  /** Opens in the system's browser what belongs there; everything else goes nowhere. */
  open(url: string): Promise<void>;
  /** To be called when the document on show is about to be replaced. */
  leaving(): void;
}

export interface HandOffOptions {
  readonly window: BrowserWindow;
  readonly config: DesktopConfig;
  readonly entryUrl: () => string;
  openUrl(url: string): Promise<unknown>;
  readonly protection: Protection;
}

export const createHandOff = ({ window, config, entryUrl, openUrl, protection }: HandOffOptions): HandOff => {
  let pending = false;
  let document = 0;

  return {
    leaving() {
      document += 1;
    },

    async open(url) {
      const kind = classifyNavigation(url, config);
      if (pending || window.isDestroyed() || kind === "member" || kind === "deny") return;
      const before = { document, address: window.webContents.getURL() };
      pending = true;
      await within(openUrl(url), EXTERNAL_HANDOFF_DEADLINE_MS);
      pending = false;

      // The invitation is answered in the browser, so the window starts afresh. This load asks nobody: it may
      // only happen where the page has said that there is nothing to lose.
      const untouched =
        !window.isDestroyed() &&
        document === before.document &&
        window.webContents.getURL() === before.address;
      if (kind === "invitation" && untouched && protection.current()?.reason === null) {
        window.loadURL(entryUrl()).catch(() => {});
      }
    },
  };
};
