import { LOCAL_APP_ORIGIN, type Locale } from "@rurove/desktop-contract/paths";
import { SHELL_TEXTS } from "@rurove/web/messages/shell-texts.ts";
import type { DownloadItem, Session, WebContents, WebFrameMain } from "electron";
import { isLocalBlob } from "../../wire/local-documents";
import type { TrustedWindowRegistry } from "../bridge/trusted-window-registry";
import { isStorageUrl } from "../service/media/storage-url";
import type { DownloadLease } from "./artifact-producer";
import { type DownloadKind, safeDownloadName } from "./safe-download-name";

export type DownloadOutcome =
  | { readonly state: "saved"; readonly path: string; readonly extension: string }
  | {
      readonly state: "failed";
      /** Broken off on its way, or stopped here. */
      readonly reason: "interrupted" | "refused";
      readonly name: string | null;
    };

export interface DownloadsOptions {
  readonly contents: WebContents;
  readonly locale: () => Locale;
  readonly registry: TrustedWindowRegistry;
  readonly authorize: (item: DownloadItem) => DownloadLease | null;
  readonly settled: (outcome: DownloadOutcome) => void;
}

/** A recording comes from the storage by the shell's own request, everything else from the page's memory. */
const comesFromItsPlace = (item: DownloadItem, kind: DownloadKind): boolean =>
  kind === "audio"
    ? item.getInitiatorOrigin() === "" && isStorageUrl(item.getURL())
    : item.getInitiatorOrigin() === LOCAL_APP_ORIGIN && isLocalBlob(item.getURL());

/** What the lease was given for. None of it may change while the file arrives. */
const factsOf = (item: DownloadItem): string =>
  [...item.getURLChain(), item.getMimeType(), item.getTotalBytes(), item.getFilename()].join("\n");

/**
 * Saves what the page has a lease for, one file at a time, and refuses every other download of the session. A user
 * who asks for the next file has given up on the dialog that is still open, or cannot find it any more. The session
 * outlives its window; what still starts then is refused as well.
 */
export const installDownloads = (session: Session, options: DownloadsOptions): (() => void) => {
  const { contents, locale, registry, authorize, settled } = options;
  let running: { readonly item: DownloadItem; refuse(): void } | null = null;
  let disposed = false;

  const isFromPage = (source: WebContents, frame: WebFrameMain | null, item: DownloadItem): boolean => {
    if (source !== contents || contents.isDestroyed()) return false;
    // No frame stands behind a download of the shell's own.
    return frame ? frame === contents.mainFrame : item.getInitiatorOrigin() === "";
  };

  const follow = (item: DownloadItem, lease: DownloadLease, name: string) => {
    const extension = name.slice(name.lastIndexOf(".") + 1);
    const facts = factsOf(item);
    let refused = false;
    const refuse = () => {
      refused = true;
      item.cancel();
    };
    const stopWatchingLease = lease.onInvalidated(refuse);
    running?.item.cancel();
    const own = { item, refuse };
    running = own;

    item.setSaveDialogOptions({
      title: SHELL_TEXTS[locale()].download.saveAs,
      defaultPath: name,
      filters: [{ name: extension.toUpperCase(), extensions: [extension] }],
      properties: ["showOverwriteConfirmation", "dontAddToRecent"],
    });
    item.on("updated", () => {
      if (factsOf(item) !== facts || item.getReceivedBytes() > item.getTotalBytes()) refuse();
    });
    item.once("done", (_event, state) => {
      stopWatchingLease();
      if (running === own) running = null;
      if (state === "completed") settled({ state: "saved", path: item.getSavePath(), extension });
      else if (refused) settled({ state: "failed", reason: "refused", name });
      else if (state === "interrupted") settled({ state: "failed", reason: "interrupted", name });
      // Otherwise the user has closed the dialog, and knows it.
    });
  };

  session.on("will-download", (event, item, source, frame) => {
    const isBeingSaved = running !== null && running.item.getSavePath() !== "";
    if (disposed || isBeingSaved || !isFromPage(source, frame, item)) return event.preventDefault();
    const isTrusted = registry.trusts({ sender: contents, senderFrame: contents.mainFrame }, "download");
    const lease = isTrusted ? authorize(item) : null;
    const name = lease && safeDownloadName(item.getFilename(), lease.mime, lease.kind);
    if (lease && name && comesFromItsPlace(item, lease.kind)) return follow(item, lease, name);
    event.preventDefault();
    settled({ state: "failed", reason: "refused", name: null });
  });

  return () => {
    disposed = true;
    running?.refuse();
  };
};
