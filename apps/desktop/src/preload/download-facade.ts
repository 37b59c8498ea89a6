import { DESKTOP_BRIDGE_VERSION } from "@rurove/desktop-contract/bridge";
import {
  type DesktopDownloads,
  DOWNLOAD_ACTION_RESULTS,
  isDownloadAction,
  isSettledDownload,
} from "@rurove/desktop-contract/downloads";
import { oneOf } from "@rurove/desktop-contract/record";
import { DOWNLOAD_ACT_CHANNEL, DOWNLOAD_SETTLED_CHANNEL } from "../wire/downloads";
import type { Track, Transport } from "./bridge-calls";

/** `window.ruroveDownloads` */
export const createDownloadFacade = (transport: Transport, track: Track): DesktopDownloads =>
  Object.freeze({
    version: DESKTOP_BRIDGE_VERSION,
    onSettled(listener) {
      const receive = (_event: unknown, download: unknown) => {
        if (isSettledDownload(download)) listener(download);
      };
      const unsubscribe = () => void transport.off(DOWNLOAD_SETTLED_CHANNEL, receive);
      transport.on(DOWNLOAD_SETTLED_CHANNEL, receive);
      track(unsubscribe);
      return unsubscribe;
    },
    async act(id, action) {
      if (!isDownloadAction({ id, action })) return "expired";
      try {
        const result: unknown = await transport.invoke(DOWNLOAD_ACT_CHANNEL, { id, action });
        return oneOf(result, DOWNLOAD_ACTION_RESULTS) ? result : "expired";
      } catch {
        return "expired";
      }
    },
  } satisfies DesktopDownloads);
