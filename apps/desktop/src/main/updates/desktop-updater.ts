import { setImmediate as nextTurn } from "node:timers/promises";
import type { AutoUpdater } from "electron";
import type { NativeLifecycle } from "../leaving/native-lifecycle";
import type { RetiredReason } from "../leaving/update-shutdown";
import type { ReadFeed } from "./read-update-feed";
import {
  isManifestOf,
  isNewer,
  latestRelease,
  type ReleaseFeed,
  releaseFeed,
  releaseName,
  releasePointer,
} from "./release-feed";
import { type DesktopUpdateConfig, updateConfigurationError } from "./update-config";
import { UPDATE_CHECK_TIMEOUT_MS } from "./update-schedule";

export const UPDATE_DOWNLOAD_TIMEOUT_MS = 60 * 60_000;

export interface UpdateStatus {
  readonly state:
    | "unconfigured"
    | "idle"
    | "checking"
    /** The page has something to lose, or has not said yet. */
    | "deferred"
    | "downloaded"
    | "installing"
    | "error";
  readonly reason?: string;
  /** Known from the download on, so that a failed check can be told from a failed installation. */
  readonly version?: string;
}

export interface DesktopUpdaterOptions {
  readonly config: DesktopUpdateConfig;
  readonly native: Pick<AutoUpdater, "on" | "off" | "setFeedURL" | "checkForUpdates" | "quitAndInstall">;
  readonly guard: Pick<
    NativeLifecycle,
    "currentProtection" | "intercept" | "runAuthorized" | "updateShutdown"
  >;
  readonly readFeed: ReadFeed;
  readonly closeWindow: () => void;
  readonly changed: () => void;
}

export interface DesktopUpdater {
  checkForUpdate(): Promise<UpdateStatus>;
  /** Asks the page whether the application may restart. */
  requestInstallUpdate(): void;
  /** The page has agreed. */
  installAfterGuardAck(): void;
  /** The last window is closed. True when the platform installs now, and ends the application for that. */
  installAfterWindowClose(): Promise<boolean>;
  status(): UpdateStatus;
  /** What the user can ask for now. */
  actions(): { readonly check: boolean; readonly install: boolean };
  dispose(): void;
}

/** One look at the feed, and the download that may follow. */
interface Check {
  readonly result: Promise<UpdateStatus>;
  readonly signal: AbortSignal;
  /** The native updater is at work, and cannot be called back. */
  downloading: boolean;
  limit(ms: number): void;
  end(status: UpdateStatus): void;
}

/**
 * Lets the platform's own updater install one approved release, when the page agrees and has nothing to lose. The
 * platform checks the archive's signature; here is decided which archive it may be.
 */
export const createDesktopUpdater = ({
  config,
  native,
  guard,
  readFeed,
  closeWindow,
  changed,
}: DesktopUpdaterOptions): DesktopUpdater => {
  const unconfigured = updateConfigurationError(config);
  let status: UpdateStatus = unconfigured
    ? { state: "unconfigured", reason: unconfigured }
    : { state: "idle" };
  let approved: ReleaseFeed | null = null;
  let check: Check | null = null;
  let downloaded = false;
  /** The native updater did something that we had not asked for: it is left alone for the rest of the run. */
  let distrusted = false;
  let installTimer: NodeJS.Timeout | undefined;
  let disposed = false;

  const enter = (next: UpdateStatus): void => {
    status = next;
    changed();
  };

  const deferral = (): UpdateStatus | null => {
    const protection = guard.currentProtection();
    if (!protection) return { state: "deferred", reason: "protection_unreceived" };
    return protection.reason === null ? null : { state: "deferred", reason: "owner_protected" };
  };

  const canCheck = (): boolean => !disposed && !unconfigured && !distrusted && !downloaded;
  const canInstall = (): boolean => !disposed && !distrusted && downloaded && status.state !== "installing";

  const beginCheck = (): Check => {
    const abort = new AbortController();
    let timer: NodeJS.Timeout | undefined;
    let resolve: (status: UpdateStatus) => void = () => {};
    const own: Check = {
      result: new Promise((settle) => {
        resolve = settle;
      }),
      signal: abort.signal,
      downloading: false,
      limit(ms) {
        clearTimeout(timer);
        timer = setTimeout(() => {
          distrusted = own.downloading;
          own.end({ state: "error", reason: "check_timeout" });
        }, ms);
      },
      end(next) {
        if (check !== own) return;
        check = null;
        clearTimeout(timer);
        abort.abort();
        enter(next);
        resolve(next);
      },
    };
    return own;
  };

  /** The release to install, or the reason why there is none. */
  const findRelease = async (signal: AbortSignal): Promise<ReleaseFeed | UpdateStatus> => {
    const rejected: UpdateStatus = { state: "error", reason: "feed_rejected" };
    let feed = approved;
    if (!feed) {
      const latest = latestRelease(await readFeed(releasePointer(config) ?? "", signal));
      if (!latest) return rejected;
      if (!isNewer(latest, config.currentVersion)) return { state: "idle" };
      feed = releaseFeed(config, latest);
    }
    return isManifestOf(feed, await readFeed(feed.manifestUrl, signal)) ? feed : rejected;
  };

  const run = async (own: Check): Promise<void> => {
    try {
      const found = await findRelease(own.signal);
      if (own.signal.aborted) return;
      if ("state" in found) return own.end(found);
      // The user may have started a recording meanwhile.
      const deferred = deferral();
      if (deferred) return own.end(deferred);
      approved = found;
      own.downloading = true;
      own.limit(UPDATE_DOWNLOAD_TIMEOUT_MS);
      native.setFeedURL({ url: approved.manifestUrl, serverType: "json" });
      native.checkForUpdates();
    } catch {
      distrusted ||= own.downloading;
      own.end({ state: "error", reason: "native_update_failed" });
    }
  };

  const onNothingNew = (): void => {
    if (check?.downloading) check.end({ state: "idle" });
  };

  const onDownloaded = (_event: unknown, _notes: string, name: string, _date: unknown, url: string): void => {
    if (!check?.downloading || !approved) return;
    const { version, archiveUrl } = approved;
    downloaded = name === releaseName(version) && url === archiveUrl;
    distrusted = !downloaded;
    check.end(
      downloaded ? { state: "downloaded", version } : { state: "error", reason: "download_rejected" },
    );
  };

  const failInstall = (reason: string): void => {
    clearTimeout(installTimer);
    enter({ state: "error", reason, version: approved?.version });
  };

  const onError = (): void => {
    if (status.state === "installing") {
      if (!guard.updateShutdown.retire("native_install_failed")) failInstall("native_install_failed");
    } else if (check?.downloading || downloaded) {
      downloaded = false;
      distrusted = true;
      const failed: UpdateStatus = { state: "error", reason: "native_update_failed" };
      if (check) check.end(failed);
      else enter(failed);
    }
  };

  const onRetired = (reason: RetiredReason): void => {
    if (status.state !== "installing") return;
    const isProtection = reason === "owner_protected" || reason === "protection_unreceived";
    enter({ state: isProtection ? "deferred" : "error", reason, version: approved?.version });
  };

  if (!unconfigured) {
    native.on("update-not-available", onNothingNew);
    native.on("update-downloaded", onDownloaded);
    native.on("error", onError);
  }

  return {
    status: () => status,
    actions: () => ({ check: canCheck() && !check, install: canInstall() }),

    checkForUpdate() {
      if (check) return check.result;
      if (!canCheck()) return Promise.resolve(status);
      const deferred = deferral();
      if (deferred) {
        enter(deferred);
        return Promise.resolve(deferred);
      }
      const own = beginCheck();
      check = own;
      own.limit(UPDATE_CHECK_TIMEOUT_MS);
      enter({ state: "checking" });
      void run(own);
      return own.result;
    },

    requestInstallUpdate() {
      if (canInstall()) guard.intercept("update");
    },

    installAfterGuardAck() {
      if (!canInstall()) return;
      guard.runAuthorized(() => {
        const deferred = deferral();
        enter({ ...(deferred ?? { state: "installing" }), version: approved?.version });
        if (!deferred) closeWindow();
      }, onRetired);
    },

    async installAfterWindowClose() {
      // The end of the page may only be told after that of its window.
      await nextTurn();
      if (status.state !== "installing" || !guard.updateShutdown.complete()) return false;
      installTimer = setTimeout(failInstall, UPDATE_CHECK_TIMEOUT_MS, "native_install_timeout");
      try {
        native.quitAndInstall();
        return true;
      } catch {
        failInstall("native_install_failed");
        return false;
      }
    },

    dispose() {
      // The window was closed for the update; what is left to do is to install it.
      if (disposed || guard.updateShutdown.isOwnerDestroyed()) return;
      disposed = true;
      downloaded = false;
      const gone: UpdateStatus = { state: "error", reason: "disposed" };
      if (check) check.end(gone);
      else status = gone;
      native.off("update-not-available", onNothingNew);
      native.off("update-downloaded", onDownloaded);
      native.off("error", onError);
    },
  };
};
