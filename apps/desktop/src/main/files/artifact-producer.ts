import type { DownloadItem, WebContents } from "electron";
import { isLocalBlob } from "../../wire/local-documents";
import { mediaType } from "../responses";
import { ARTIFACT_FORMATS, type ArtifactFormat } from "./artifact-formats";
import { createPermits } from "./permits";
import type { DownloadKind } from "./safe-download-name";
import { watchUserPresses } from "./user-presses";

const MAX_PAGE_TEXT_BYTES = 5 * 1024 * 1024;
const MAX_AUDIO_BYTES = 1024 ** 3;

/** The right to put one file on the user's disk. */
export interface DownloadLease {
  readonly kind: DownloadKind;
  readonly mime: string;
  /** Calls when the page or the member behind the download has changed; the returned function ends that. */
  onInvalidated(cancel: () => void): () => void;
}

/** What the local API asks while it carries a page's requests for files. */
export interface ArtifactProducer {
  /** Spends the user's press; null without one. The answer has arrived when the returned function is called. */
  beginArtifact(format: ArtifactFormat): ((bytes: number) => void) | null;
  /** The same for a recording, which the shell itself downloads. False when it is too late for that. */
  beginRecording(): ((storageUrl: string) => boolean) | null;
}

/**
 * Decides which files may leave the application: those that the service sent or the page wrote right after the user
 * pressed something, and one for each press. Whatever was granted ends with the document and with the member.
 */
export const createArtifactProducer = (contents: WebContents) => {
  const presses = watchUserPresses(contents);
  const files = createPermits<{ readonly format: ArtifactFormat; readonly bytes: number }>();
  const recordings = createPermits<string>();
  const cancellations = new Set<() => void>();
  /** Counts the changes of document and member, so that an answer which crosses one grants nothing. */
  let era = 0;

  const lease = (kind: DownloadKind, mime: string): DownloadLease => ({
    kind,
    mime,
    onInvalidated(cancel) {
      cancellations.add(cancel);
      return () => cancellations.delete(cancel);
    },
  });

  const begin = <Argument>(grant: (argument: Argument) => void) => {
    if (!presses.spend()) return null;
    const begun = era;
    return (argument: Argument): boolean => {
      if (begun !== era) return false;
      grant(argument);
      return true;
    };
  };

  const invalidate = () => {
    era += 1;
    presses.forget();
    files.clear();
    recordings.clear();
    for (const cancel of [...cancellations]) cancel();
  };

  return {
    beginArtifact: (format) => begin((bytes: number) => files.add({ format, bytes })),
    beginRecording: () =>
      begin((storageUrl: string) => {
        recordings.add(storageUrl);
        contents.downloadURL(storageUrl);
      }),

    /** The lease for a download that has just started; null when nothing was granted for it. */
    authorize(item: DownloadItem): DownloadLease | null {
      const url = item.getURL();
      const bytes = item.getTotalBytes();
      const mime = mediaType(item.getMimeType());
      if (recordings.take((granted) => granted === url))
        return mime === "audio/ogg" && bytes > 0 && bytes <= MAX_AUDIO_BYTES ? lease("audio", mime) : null;
      if (!isLocalBlob(url)) return null;

      const isGranted = files.take(
        (file) =>
          file.format !== "preview" && file.bytes === bytes && ARTIFACT_FORMATS[file.format].mime === mime,
      );
      const isPageText = () =>
        mime === "text/plain" && bytes > 0 && bytes <= MAX_PAGE_TEXT_BYTES && item.hasUserGesture();
      return isGranted || (isPageText() && presses.spend()) ? lease("document", mime) : null;
    },
    /** Whether the service has just sent a PDF to look at. */
    takePreview: (): boolean => files.take(({ format }) => format === "preview"),

    invalidate,
    dispose() {
      presses.dispose();
      invalidate();
    },
  } satisfies ArtifactProducer & Record<string, unknown>;
};
