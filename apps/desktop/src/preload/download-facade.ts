import { DESKTOP_BRIDGE_VERSION } from "@rurove/desktop-contract/bridge";
import type { DesktopDownloads } from "@rurove/desktop-contract/downloads";
import { CALLS, EVENTS } from "../wire/channels";
import type { ShellChannels } from "./shell-channels";

/** `window.ruroveDownloads` */
export const createDownloadFacade = ({ ask, hear }: ShellChannels): DesktopDownloads =>
  Object.freeze({
    version: DESKTOP_BRIDGE_VERSION,
    onSettled: (listener) => hear(EVENTS.downloadSettled, listener),
    act: (id, action) => ask(CALLS.showDownload, { id, action }),
  } satisfies DesktopDownloads);
