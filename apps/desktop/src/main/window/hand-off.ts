import type { DesktopProtection } from "@rurove/desktop-contract/validate";
import type { BrowserWindow } from "electron";
import { localEntryUrl } from "../../wire/local-documents";
import { classifyNavigation } from "../bridge/navigation";
import type { DesktopConfig } from "../config/desktop-config";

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
  openUrl(url: string): Promise<unknown>;
  protection(): DesktopProtection | null;
}

export const createHandOff = ({ window, config, openUrl, protection }: HandOffOptions): HandOff => {
  let pending = false;
  let document = 0;

  const openWithinDeadline = async (url: string): Promise<void> => {
    let timer: NodeJS.Timeout | undefined;
    const deadline = new Promise((resolve) => {
      timer = setTimeout(resolve, EXTERNAL_HANDOFF_DEADLINE_MS);
    });
    await Promise.race([openUrl(url).catch(() => {}), deadline]);
    clearTimeout(timer);
  };

  return {
    leaving() {
      document += 1;
    },

    async open(url) {
      const kind = classifyNavigation(url, config);
      if (pending || window.isDestroyed() || kind === "member" || kind === "deny") return;
      const before = { document, address: window.webContents.getURL() };
      pending = true;
      await openWithinDeadline(url);
      pending = false;

      // The invitation is answered in the browser, so the window starts afresh. This load asks nobody: it may
      // only happen where the page has said that there is nothing to lose.
      const untouched =
        !window.isDestroyed() &&
        document === before.document &&
        window.webContents.getURL() === before.address;
      if (kind === "invitation" && untouched && protection()?.reason === null) {
        window.loadURL(localEntryUrl()).catch(() => {});
      }
    },
  };
};
