import { spawn } from "node:child_process";
import { EventEmitter } from "node:events";
import { homedir, tmpdir } from "node:os";
import type * as Electron from "electron";
import type { InstanceLock } from "../launch/instance-lock";
import { launcher } from "../launch/launcher";
import type { Manifest } from "../launch/manifest";
import { preferredLanguages } from "../launch/preferred-languages";
import { appDataFolder } from "../launch/user-data";
import { createEvent } from "../platform-event";
import type { BrowserWindow } from "../windows/browser-window";
import { registerProtocolClient, unregisterProtocolClient } from "./protocol-client";

type Surface =
  | "name"
  | "isPackaged"
  | "commandLine"
  | "whenReady"
  | "isReady"
  | "quit"
  | "exit"
  | "relaunch"
  | "getPath"
  | "getVersion"
  | "getPreferredSystemLanguages"
  | "requestSingleInstanceLock"
  | "releaseSingleInstanceLock"
  | "setAsDefaultProtocolClient"
  | "removeAsDefaultProtocolClient"
  | "setAppUserModelId";

export interface AppOptions {
  readonly manifest: Manifest;
  readonly userData: string;
  readonly instance: InstanceLock;
  readonly commandLine: Pick<Electron.CommandLine, "getSwitchValue" | "appendSwitch">;
  readonly ready: Promise<void>;
  /** Ends the browser and lets it save what it keeps. */
  shutDown(): Promise<void>;
}

export class App extends EventEmitter implements Pick<Electron.App, Surface> {
  readonly name: string;
  readonly isPackaged = launcher !== undefined;
  readonly windows = new Set<BrowserWindow>();
  readonly #options: AppOptions;
  #ready = false;
  #quitting = false;
  #notified: Promise<void> = Promise.resolve();

  constructor(options: AppOptions) {
    super();
    this.#options = options;
    this.name = options.manifest.name;
    options.ready.then(() => {
      this.#ready = true;
      this.emit("ready");
    });
  }

  get commandLine() {
    return this.#options.commandLine as Electron.CommandLine;
  }

  whenReady(): Promise<void> {
    return this.#options.ready;
  }

  isReady(): boolean {
    return this.#ready;
  }

  getVersion(): string {
    return this.#options.manifest.version;
  }

  getPath(name: "home" | "appData" | "userData" | "temp" | "exe"): string {
    return {
      home: homedir(),
      appData: appDataFolder(),
      userData: this.#options.userData,
      temp: tmpdir(),
      exe: launcher ?? process.execPath,
    }[name];
  }

  getPreferredSystemLanguages(): string[] {
    return preferredLanguages();
  }

  requestSingleInstanceLock(): boolean {
    const { instance } = this.#options;
    if (instance.owned) {
      instance.listen(({ argv, workingDirectory }) =>
        this.emit("second-instance", createEvent(), argv, workingDirectory),
      );
    } else {
      this.#notified = instance.notify({ argv: process.argv, workingDirectory: process.cwd() });
    }
    return instance.owned;
  }

  releaseSingleInstanceLock(): void {
    this.#options.instance.release();
  }

  setAsDefaultProtocolClient(scheme: string): boolean {
    return registerProtocolClient(scheme, { name: this.name, executable: this.getPath("exe") });
  }

  removeAsDefaultProtocolClient(scheme: string): boolean {
    return unregisterProtocolClient(scheme);
  }

  /** Windows takes it from the process that owns the windows, and that is the browser's. */
  setAppUserModelId(): void {}

  relaunch({
    args = process.argv.slice(1),
    execPath = this.getPath("exe"),
  }: Electron.RelaunchOptions = {}): void {
    // Only a process that has ended leaves the folder free for the next one.
    process.once("exit", () => spawn(execPath, args, { detached: true, stdio: "ignore" }).unref());
  }

  /** Everybody who may object is asked before this returns. */
  quit(): void {
    if (this.#quitting) return;
    const event = createEvent();
    this.emit("before-quit", event);
    if (event.defaultPrevented) return;
    this.#quitting = true;
    for (const window of this.windows) {
      if (window.requestClose()) continue;
      this.#quitting = false;
      return;
    }
    if (this.windows.size === 0) this.#finish();
  }

  exit(code = 0): void {
    void this.#end(code);
  }

  opened(window: BrowserWindow): void {
    this.windows.add(window);
  }

  /** A page insists on staying open. */
  kept(): void {
    this.#quitting = false;
  }

  closed(window: BrowserWindow): void {
    this.windows.delete(window);
    if (this.windows.size > 0) return;
    if (this.#quitting) this.#finish();
    else if (!this.emit("window-all-closed")) this.quit();
  }

  /** Whoever still has something to do can put off the end, and quits again when that is done. */
  #finish(): void {
    const event = createEvent();
    this.emit("will-quit", event);
    if (event.defaultPrevented) this.#quitting = false;
    else void this.#end(0);
  }

  async #end(code: number): Promise<void> {
    await Promise.all([this.#options.shutDown(), this.#notified]);
    this.emit("quit", createEvent(), code);
    process.exit(code);
  }
}
