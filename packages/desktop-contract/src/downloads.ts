import { among, anyOf, type Guarded, isUuidV4, nullable, recordOf } from "./record";

/** What a page hears of the files that it has sent to the user's disk, and what it may do with them there. */

/** How long after a press the page is still taken to carry out what the user wanted. */
export const PRESS_COUNTS_MS = 5000;

const MAX_NAME_LENGTH = 255;
// biome-ignore lint/suspicious/noControlCharactersInRegex: these are what it looks for
const NOT_IN_NAMES = /[\u0000-\u001f\u007f/\\]/;

export const isDownloadName = (value: unknown): value is string =>
  typeof value === "string" && value !== "" && value.length <= MAX_NAME_LENGTH && !NOT_IN_NAMES.test(value);

export const isSettledDownload = anyOf(
  recordOf({ kind: among(["saved"]), id: isUuidV4, name: isDownloadName }),
  recordOf({
    kind: among(["failed"]),
    /** Broken off on its way, or stopped by the application. */
    reason: among(["interrupted", "refused"]),
    /** Null when it was refused before it had one. */
    name: nullable(isDownloadName),
  }),
);
export type SettledDownload = Guarded<typeof isSettledDownload>;

export const isDownloadAction = recordOf({ id: isUuidV4, action: among(["open", "reveal"]) });
export type DownloadAction = Guarded<typeof isDownloadAction>;

/** "expired" also stands for every failure; a "missing" file is no longer where it was saved. */
export const DOWNLOAD_ACTION_RESULTS = ["done", "missing", "expired"] as const;
export type DownloadActionResult = (typeof DOWNLOAD_ACTION_RESULTS)[number];

/** The window object `ruroveDownloads`. */
export interface DesktopDownloads {
  readonly version: 1;
  onSettled(listener: (download: SettledDownload) => void): () => void;
  act(id: string, action: DownloadAction["action"]): Promise<DownloadActionResult>;
}
