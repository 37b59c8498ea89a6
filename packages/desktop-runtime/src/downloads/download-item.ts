import { EventEmitter } from "node:events";
import { rm } from "node:fs/promises";
import type * as Electron from "electron";
import { createEvent } from "../platform-event";
import { moveFile } from "./move-file";
import { askSavePath } from "./save-dialog";

type Surface =
  | "getURL"
  | "getURLChain"
  | "getMimeType"
  | "getTotalBytes"
  | "getReceivedBytes"
  | "getFilename"
  | "getInitiatorOrigin"
  | "getSavePath"
  | "getState"
  | "hasUserGesture"
  | "setSaveDialogOptions"
  | "cancel";

type State = ReturnType<Electron.DownloadItem["getState"]>;

export interface Transfer {
  readonly url: string;
  readonly mimeType: string;
  readonly totalBytes: number;
  readonly filename: string;
  /** Empty when no page asked for it. */
  readonly initiatorOrigin: string;
  readonly userGesture: boolean;
  /** Where the bytes arrive, whatever becomes of them. */
  readonly stagedFile: string;
  stop(): void;
}

/** A file on its way to the user's disk. It arrives while the user still chooses a place for it. */
export class DownloadItem extends EventEmitter implements Pick<Electron.DownloadItem, Surface> {
  readonly #transfer: Transfer;
  #receivedBytes = 0;
  #arrived = false;
  #savePath = "";
  /** Closes the dialog of a download that has ended without it, and stops the last way to the disk. */
  readonly #ended = new AbortController();
  #saveDialog: Electron.SaveDialogOptions = {};
  #state: State = "progressing";

  constructor(transfer: Transfer) {
    super();
    this.#transfer = transfer;
  }

  getURL(): string {
    return this.#transfer.url;
  }

  getURLChain(): string[] {
    return [this.#transfer.url];
  }

  getMimeType(): string {
    return this.#transfer.mimeType;
  }

  getTotalBytes(): number {
    return this.#transfer.totalBytes;
  }

  getReceivedBytes(): number {
    return this.#receivedBytes;
  }

  getFilename(): string {
    return this.#transfer.filename;
  }

  getInitiatorOrigin(): string {
    return this.#transfer.initiatorOrigin;
  }

  getSavePath(): string {
    return this.#savePath;
  }

  getState(): State {
    return this.#state;
  }

  hasUserGesture(): boolean {
    return this.#transfer.userGesture;
  }

  setSaveDialogOptions(options: Electron.SaveDialogOptions): void {
    this.#saveDialog = options;
  }

  cancel(): void {
    if (this.#state !== "progressing") return;
    this.#transfer.stop();
    this.#end("cancelled");
  }

  /** Asks the user where to, unless the application has cancelled the download meanwhile. */
  async choosePlace(shownBy: (pid: number) => void): Promise<void> {
    if (this.#state !== "progressing") return;
    const options = { defaultPath: this.getFilename(), ...this.#saveDialog };
    try {
      const path = await askSavePath(options, this.#ended.signal, shownBy);
      if (path === null) return this.cancel();
      this.#savePath = path;
    } catch {
      // Nobody can be asked, and there is no folder for downloads either.
      return this.interrupt();
    }
    await this.#settle();
  }

  progress(receivedBytes: number): void {
    if (this.#state !== "progressing") return;
    this.#receivedBytes = receivedBytes;
    this.emit("updated", createEvent(), "progressing");
  }

  async arrive(): Promise<void> {
    this.#arrived = true;
    if (this.#state === "progressing") await this.#settle();
    else this.#discard();
  }

  interrupt(): void {
    if (this.#state === "progressing") this.#end("interrupted");
    else this.#discard();
  }

  /** The file has come and has a place to go to. */
  async #settle(): Promise<void> {
    if (this.#state !== "progressing" || !this.#arrived || !this.#savePath) return;
    const isSaved = await moveFile(this.#transfer.stagedFile, this.#savePath, this.#ended.signal).then(
      () => true,
      () => false,
    );
    // To another disk it takes a while, and the download may have been cancelled meanwhile.
    if (this.#state === "progressing") this.#end(isSaved ? "completed" : "interrupted");
  }

  #end(state: Exclude<State, "progressing">): void {
    this.#state = state;
    this.#ended.abort();
    this.#discard();
    this.emit("done", createEvent(), state);
  }

  /** Again when the last bytes have come: the file may have been opened only after the download was cancelled. */
  #discard(): void {
    void rm(this.#transfer.stagedFile, { force: true }).catch(() => {});
  }
}
