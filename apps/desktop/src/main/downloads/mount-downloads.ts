import type { Locale } from "@rurove/desktop-contract/paths";
import type { IpcMain, WebContents, WebFrameMain } from "electron";
import { DOWNLOAD_ACT_CHANNEL } from "../../wire/downloads";
import { isLocalBlob } from "../../wire/local-documents";
import type { TrustedWindowRegistry } from "../bridge/trusted-window-registry";
import { bindNativePdfFrameProof } from "../sign-in/frame-isolation";
import { watchTicket } from "../sign-in/watch-ticket";
import { createArtifactProducer } from "./artifact-producer";
import { createDownloadNotices } from "./download-notices";
import { installDownloads } from "./install-downloads";
import { createPreviewAuthority } from "./preview-authority";
import type { SignedInSession } from "./signed-in-session";

export interface DownloadsMount {
  readonly contents: WebContents;
  readonly locale: Locale;
  readonly apiOrigin: string;
  readonly registry: TrustedWindowRegistry;
  readonly ipc: Pick<IpcMain, "handle" | "removeHandler">;
  readonly session: SignedInSession;
  readonly open: (path: string) => Promise<string>;
  readonly reveal: (path: string) => void;
}

/** The viewer without its buttons for printing and saving. */
const VIEWER_OPTIONS = "#toolbar=0";

const isPreviewUrl = (url: string): boolean =>
  isLocalBlob(url.endsWith(VIEWER_OPTIONS) ? url.slice(0, -VIEWER_OPTIONS.length) : url);

/** Everything by which a file leaves the page: to the user's disk, or into a preview frame. */
export const mountDownloads = (options: DownloadsMount) => {
  const { contents, apiOrigin, ipc, session } = options;
  const partition = contents.session;

  const producer = createArtifactProducer(contents);
  const preview = createPreviewAuthority(contents, session);
  const stopWatchingTicket = watchTicket(partition, apiOrigin, () => {
    producer.invalidate();
    void preview.renew();
  });
  const unbindProof = bindNativePdfFrameProof(partition, preview.allowsViewerResponse);

  const notices = createDownloadNotices(options);
  const stopDownloads = installDownloads(partition, {
    ...options,
    authorize: producer.authorize,
    settled: notices.settled,
  });
  ipc.handle(DOWNLOAD_ACT_CHANNEL, notices.act);

  /** Only right below the page, and only for a PDF that the service has just sent. */
  const admitsPreview = (url: string, frame: WebFrameMain | null): boolean => {
    if (frame?.parent !== contents.mainFrame || !isPreviewUrl(url) || !producer.takePreview()) return false;
    void preview.admit(url);
    return true;
  };

  return {
    producer,
    /** Whether a frame inside the page may go there. */
    admitsFrame: (url: string, frame: WebFrameMain | null): boolean =>
      preview.allowsNavigation(url, frame) || admitsPreview(url, frame),
    isTrustedChild: preview.isTrustedChild,
    /** Another document is on show. */
    replaced() {
      producer.invalidate();
      preview.clear();
    },
    dispose() {
      stopDownloads();
      notices.dispose();
      ipc.removeHandler(DOWNLOAD_ACT_CHANNEL);
      stopWatchingTicket();
      producer.dispose();
      unbindProof();
      preview.dispose();
    },
  };
};
