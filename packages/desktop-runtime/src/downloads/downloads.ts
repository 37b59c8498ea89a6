import { randomUUID } from "node:crypto";
import { createWriteStream, mkdirSync, rmSync } from "node:fs";
import { rm } from "node:fs/promises";
import { join } from "node:path";
import { Readable, Transform } from "node:stream";
import { pipeline } from "node:stream/promises";
import type * as Electron from "electron";
import { fromBrowser } from "../browser/address";
import type { DevtoolsSession } from "../browser/devtools";
import { createEvent } from "../platform-event";
import type { BrowsingSession } from "../session/browsing-session";
import { DownloadItem } from "./download-item";
import { suggestedName } from "./suggested-name";

/** A connection that has died without a word, as after the computer has slept, would block everything behind it. */
const STALLED_MS = 60_000;

const LATE_FILE_MS = 2000;

const remove = (file: string) => rm(file, { force: true }).catch(() => {});

/** A page that downloads come from. */
export interface DownloadSource {
  readonly contents: Electron.WebContents;
  readonly session: BrowsingSession;
  /** Null for what the shell downloads itself. */
  readonly frame: Electron.WebFrameMain | null;
  readonly userGesture: boolean;
  /** The media type of what the page has made itself, by its address. */
  typeOf(blob: string): string;
}

/** The application decides first; it may cancel the item before anybody is asked for a place. */
const announce = (item: DownloadItem, { session, contents, frame }: DownloadSource) => {
  const event = createEvent();
  session.emit("will-download", event, item, contents, frame);
  if (event.defaultPrevented) item.cancel();
};

export const createDownloads = (
  browser: DevtoolsSession,
  folder: string,
  sourceOf: (frameId: string) => DownloadSource | null,
  /** That process shows a dialog, which belongs to the page's window. */
  keepInFront: (pid: number, contents: Electron.WebContents) => void,
) => {
  // What an earlier run left unfinished is of no use to anybody.
  rmSync(folder, { recursive: true, force: true });
  mkdirSync(folder, { recursive: true, mode: 0o700 });
  browser.tell("Browser.setDownloadBehavior", {
    behavior: "allowAndName",
    downloadPath: folder,
    eventsEnabled: true,
  });

  const begun = new Map<string, { url: string; filename: string; source: DownloadSource | null }>();
  const items = new Map<string, DownloadItem>();

  const create = (guid: string, totalBytes: number): DownloadItem | null => {
    const download = begun.get(guid);
    begun.delete(guid);
    const stop = () => browser.tell("Browser.cancelDownload", { guid });
    if (!download?.source) {
      stop();
      return null;
    }
    const { url, filename, source } = download;
    const item = new DownloadItem({
      url,
      filename,
      totalBytes,
      mimeType: source.typeOf(url),
      initiatorOrigin: source.frame?.origin ?? "",
      userGesture: source.userGesture,
      stagedFile: join(folder, guid),
      stop,
    });
    items.set(guid, item);
    announce(item, source);
    void item.choosePlace((pid) => keepInFront(pid, source.contents));
    return item;
  };

  browser.on("Browser.downloadWillBegin", ({ guid, frameId, url, suggestedFilename }) => {
    begun.set(guid, { url: fromBrowser(url), filename: suggestedFilename, source: sourceOf(frameId) });
  });

  browser.on("Browser.downloadProgress", ({ guid, totalBytes, receivedBytes, state }) => {
    // Only now the size is known.
    const item = items.get(guid) ?? create(guid, totalBytes);
    item?.progress(receivedBytes);
    if (state === "inProgress") return;
    items.delete(guid);
    if (state === "completed" && item) {
      void item.arrive();
      return;
    }
    item?.interrupt();
    const file = join(folder, guid);
    // The browser keeps the part that has come, to go on from there some day.
    void remove(`${file}.crdownload`);
    // After it has said that it stopped it may still put an empty file where the whole one was to go.
    setTimeout(remove, LATE_FILE_MS, file).unref();
  });

  return {
    /** For the shell's own downloads: their address never reaches the page. */
    async download(url: string, source: DownloadSource): Promise<void> {
      const abort = new AbortController();
      const patience = setTimeout(() => abort.abort(), STALLED_MS);
      const response = await source.session
        .fetch(url, { redirect: "error", credentials: "omit", signal: abort.signal })
        .catch(() => null);
      const stagedFile = join(folder, randomUUID());
      const item = new DownloadItem({
        url,
        filename: suggestedName(url, response?.headers.get("content-disposition") ?? null),
        totalBytes: response?.ok ? Number(response.headers.get("content-length")) : 0,
        mimeType: response?.headers.get("content-type")?.split(";")[0]?.trim() ?? "",
        initiatorOrigin: "",
        userGesture: false,
        stagedFile,
        stop: () => abort.abort(),
      });
      announce(item, source);
      if (!response?.ok || !response.body) item.interrupt();
      if (!response?.body || item.getState() !== "progressing") return clearTimeout(patience);
      void item.choosePlace((pid) => keepInFront(pid, source.contents));

      let receivedBytes = 0;
      const count = new Transform({
        transform(chunk, _encoding, done) {
          receivedBytes += chunk.length;
          patience.refresh();
          item.progress(receivedBytes);
          done(null, chunk);
        },
      });
      const file = createWriteStream(stagedFile);
      const closed = new Promise<void>((resolve) => file.once("close", () => resolve()));
      try {
        await pipeline(Readable.fromWeb(response.body as never), count, file);
        await item.arrive();
      } catch {
        // A file that is still being opened would come back after it was removed.
        await closed;
        item.interrupt();
      } finally {
        clearTimeout(patience);
      }
    },
  };
};

export type Downloads = ReturnType<typeof createDownloads>;
