import { UUID_FORM } from "@rurove/desktop-contract/record";
import { PDF_VIEWER_DOCUMENT, PDF_VIEWER_ORIGIN } from "@rurove/desktop-contract/settings";
import type { WebContents, WebFrameMain } from "electron";
import type { SignedInMember } from "../service/member/signed-in-member";
import type { PdfFrameProof } from "../service/partition/frame-isolation";
import { sleep, within } from "../waiting";

/** A slow machine takes its time to start the viewer; until then nothing is trusted anyway. */
const PROOF_WAIT_MS = 10_000;
const PROOF_RETRY_MS = 40;
const FRAME_TREE_DEADLINE_MS = 1000;
const MAX_PREVIEWS = 8;
const PDF = "application/pdf";
const VIEWER_STREAM = new RegExp(`^${PDF_VIEWER_ORIGIN}/${UUID_FORM}$`);

/** What the browser itself says of the frames right below the page. */
interface NativeFrameTree {
  readonly frameTree: {
    readonly childFrames?: readonly {
      readonly frame: { readonly url: string; readonly urlFragment?: string; readonly mimeType: string };
    }[];
  };
}

interface Preview {
  /** With its fragment. */
  readonly url: string;
  /** The signed-in member that the PDF was fetched in. */
  readonly epoch: string;
  /** Moves on when the ticket has changed and the same member is still meant. */
  authLifetime: string;
  isProven: boolean;
}

const isViewer = ({ url, origin }: WebFrameMain): boolean =>
  url === PDF_VIEWER_DOCUMENT && origin === PDF_VIEWER_ORIGIN;

/** Frames that have gone throw when they are read. */
const attempt = (test: () => boolean): boolean => {
  try {
    return test();
  } catch {
    return false;
  }
};

/**
 * The one exception to the rule that nothing stands inside the page: a PDF in the browser's own viewer. Until the
 * browser itself has confirmed that a frame holds a PDF, the page's bridge stays shut.
 */
export const createPreviewAuthority = (
  contents: WebContents,
  { epoch, verifyEpoch, authLifetime }: SignedInMember,
) => {
  const previews = new Set<Preview>();
  let attached = false;

  const isOwned = (preview: Preview): boolean => previews.has(preview) && preview.epoch === epoch();
  const frameOf = ({ url }: Preview): WebFrameMain | undefined =>
    contents.mainFrame.frames.find((frame) => frame.url === url);

  const mediaTypeOf = async (url: string): Promise<string | undefined> => {
    if (!contents.debugger.isAttached()) {
      contents.debugger.attach("1.3");
      attached = true;
    }
    const answer = await within(
      contents.debugger.sendCommand("Page.getFrameTree") as Promise<NativeFrameTree>,
      FRAME_TREE_DEADLINE_MS,
    );
    const { childFrames = [] } = answer?.frameTree ?? {};
    return childFrames.find(({ frame }) => frame.url + (frame.urlFragment ?? "") === url)?.frame.mimeType;
  };

  /** Repeats a test for as long as a proof may take. */
  const waitFor = async (preview: Preview, isProof: (mediaType: string) => boolean): Promise<boolean> => {
    const deadline = performance.now() + PROOF_WAIT_MS;
    while (isOwned(preview) && performance.now() <= deadline) {
      const mediaType = await mediaTypeOf(preview.url).catch(() => undefined);
      if (mediaType !== undefined && isOwned(preview) && attempt(() => isProof(mediaType))) return true;
      await sleep(PROOF_RETRY_MS);
    }
    return false;
  };

  /** Where the viewer's own frames go: its document, what it streams, and the PDF once more inside. */
  const isViewersWay = (preview: Preview, url: string, frame: WebFrameMain): boolean => {
    const { parent } = frame;
    const previewFrame = frameOf(preview);
    if (!parent || !previewFrame) return false;
    return parent === previewFrame
      ? url === PDF_VIEWER_DOCUMENT
      : parent.parent === previewFrame &&
          isViewer(parent) &&
          (url === preview.url || VIEWER_STREAM.test(url));
  };
  const previewBehind = (url: string, frame: WebFrameMain | null | undefined): Preview | undefined =>
    frame
      ? [...previews].find((preview) => isOwned(preview) && attempt(() => isViewersWay(preview, url, frame)))
      : undefined;

  return {
    async admit(url: string): Promise<void> {
      const preview: Preview = { url, epoch: epoch(), authLifetime: authLifetime(), isProven: false };
      previews.add(preview);
      const [oldest] = previews;
      if (oldest && previews.size > MAX_PREVIEWS) previews.delete(oldest);
      preview.isProven = await waitFor(
        preview,
        (mediaType) => mediaType === PDF && frameOf(preview)?.frames.some(isViewer) === true,
      );
      if (!preview.isProven) previews.delete(preview);
    },

    /** Lets the viewer load; that alone earns nothing. */
    allowsNavigation: (url: string, frame: WebFrameMain | null): boolean =>
      previewBehind(url, frame) !== undefined,

    /** The viewer's frames do not work in the sandbox that every other frame gets. */
    allowsViewerResponse: (({ url, webContentsId, frame }) => {
      const preview = webContentsId === contents.id ? previewBehind(url, frame) : undefined;
      return preview !== undefined && waitFor(preview, (mediaType) => mediaType === PDF);
    }) satisfies PdfFrameProof,

    /** Whether a frame of our origin is a preview, or the PDF inside its viewer. */
    isTrustedChild: (frame: WebFrameMain): boolean =>
      [...previews].some(
        (preview) =>
          preview.isProven &&
          isOwned(preview) &&
          preview.authLifetime === authLifetime() &&
          attempt(() => {
            const previewFrame = frameOf(preview);
            const viewer = previewFrame?.frames.find(isViewer);
            const isInViewer = frame.parent === viewer && frame.url === preview.url;
            return viewer !== undefined && (frame === previewFrame || isInViewer);
          }),
      ),

    /** The ticket has changed. Previews wait until the service has said whether it is still the same member's. */
    async renew(): Promise<void> {
      // Whoever counts the changes may hear of this one after us.
      await Promise.resolve();
      const now = authLifetime();
      const held = [...previews].filter((preview) => preview.authLifetime !== now);
      if (held.length === 0) return;
      const verified = await verifyEpoch().catch(() => null);
      // A later change brings a verification of its own.
      if (authLifetime() !== now) return;
      for (const preview of held) {
        if (preview.epoch === verified) preview.authLifetime = now;
        else previews.delete(preview);
      }
    },

    clear: () => previews.clear(),
    dispose() {
      previews.clear();
      if (attached && !contents.isDestroyed() && contents.debugger.isAttached()) contents.debugger.detach();
    },
  };
};

export type PreviewAuthority = ReturnType<typeof createPreviewAuthority>;
