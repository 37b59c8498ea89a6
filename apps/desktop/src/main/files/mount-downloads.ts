import type { Locale } from "@rurove/desktop-contract/paths";
import type { WebContents, WebFrameMain } from "electron";
import { CALLS } from "../../wire/channels";
import { isLocalBlob } from "../../wire/local-documents";
import type { PageChannels } from "../bridge/page-channels";
import type { TrustedWindowRegistry } from "../bridge/trusted-window-registry";
import type { SignedInMember } from "../service/member/signed-in-member";
import { bindNativePdfFrameProof } from "../service/partition/frame-isolation";
import { watchTicket } from "../service/partition/watch-ticket";
import { createArtifactProducer } from "./artifact-producer";
import { localArtifactHook } from "./artifacts";
import { createDownloadNotices } from "./download-notices";
import { installDownloads } from "./install-downloads";
import type { PreviewAuthority } from "./preview-authority";

export interface DownloadsMount {
  readonly contents: WebContents;
  readonly locale: () => Locale;
  readonly apiOrigin: string;
  readonly registry: TrustedWindowRegistry;
  readonly channels: PageChannels;
  readonly member: SignedInMember;
  readonly previews: PreviewAuthority;
  readonly open: (path: string) => Promise<string>;
  readonly reveal: (path: string) => void;
}

/** The viewer without its buttons for printing and saving. */
const VIEWER_OPTIONS = "#toolbar=0";

const isPreviewUrl = (url: string): boolean =>
  isLocalBlob(url.endsWith(VIEWER_OPTIONS) ? url.slice(0, -VIEWER_OPTIONS.length) : url);

/** Everything by which a file leaves the page: to the user's disk, or into a preview frame. */
export const mountDownloads = (options: DownloadsMount) => {
  const { contents, apiOrigin, channels, previews } = options;
  const partition = contents.session;

  const producer = createArtifactProducer(contents);
  const stopWatchingTicket = watchTicket(partition, apiOrigin, () => {
    producer.invalidate();
    void previews.renew();
  });
  const unbindProof = bindNativePdfFrameProof(partition, previews.allowsViewerResponse);

  const notices = createDownloadNotices(options);
  const stopDownloads = installDownloads(partition, {
    ...options,
    authorize: producer.authorize,
    settled: notices.settled,
  });
  channels.handle(CALLS.showDownload, (action, _document, sender) => notices.act(action, sender));

  /** Only right below the page, and only for a PDF that the service has just sent. */
  const admitsPreview = (url: string, frame: WebFrameMain | null): boolean => {
    if (frame?.parent !== contents.mainFrame || !isPreviewUrl(url) || !producer.takePreview()) return false;
    void previews.admit(url);
    return true;
  };

  return {
    /** Follows the requests by which the page gets its files. */
    feature: localArtifactHook(producer),
    /** Whether a frame inside the page may go there. */
    admitsFrame: (url: string, frame: WebFrameMain | null): boolean =>
      previews.allowsNavigation(url, frame) || admitsPreview(url, frame),
    /** Another document is on show. */
    replaced() {
      producer.invalidate();
      previews.clear();
    },
    dispose() {
      stopDownloads();
      notices.dispose();
      stopWatchingTicket();
      producer.dispose();
      unbindProof();
      previews.dispose();
    },
  };
};
