import { EventEmitter } from "node:events";

/** A browser has no way to replace the application that runs on it, and says so. */
class AutoUpdater extends EventEmitter {
  setFeedURL(): void {}

  checkForUpdates(): void {
    this.emit("error", new Error("This platform does not install updates"));
  }

  quitAndInstall(): void {}
}

export const autoUpdater = new AutoUpdater();
