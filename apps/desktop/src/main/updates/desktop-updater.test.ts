import { EventEmitter } from "node:events";
import type { DesktopProtection } from "@rurove/desktop-contract/lifecycle";
import type { AutoUpdater } from "electron";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { createUpdateShutdown, type RetiredReason } from "../leaving/update-shutdown";
import { createDesktopUpdater, UPDATE_DOWNLOAD_TIMEOUT_MS } from "./desktop-updater";
import { releaseFeed, releasePointer } from "./release-feed";
import type { DesktopUpdateConfig } from "./update-config";

const MAC: DesktopUpdateConfig = {
  channel: "stable",
  updateUrl: "https://app.test.example/updates",
  currentVersion: "1.0.17",
  platform: "darwin",
  arch: "arm64",
  packaged: true,
  firstRun: false,
  storeManaged: false,
};
const VERSION = "1.2.0";
const FEED = releaseFeed(MAC, VERSION);
const MANIFEST = {
  currentRelease: VERSION,
  releases: [
    {
      version: VERSION,
      updateTo: {
        version: VERSION,
        name: `RUROVE ${VERSION}`,
        pub_date: "2027-01-01",
        url: FEED.archiveUrl,
      },
    },
  ],
};

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const create = (config: Partial<DesktopUpdateConfig> = {}) => {
  const documents = new Map<string, unknown>([
    [releasePointer(MAC) ?? "", { version: VERSION }],
    [FEED.manifestUrl, MANIFEST],
  ]);
  const native = Object.assign(new EventEmitter(), {
    setFeedURL: vi.fn(),
    checkForUpdates: vi.fn(),
    quitAndInstall: vi.fn(),
  });
  const page = { protection: { reason: null, sessionId: null } as DesktopProtection | null };
  const updateShutdown = createUpdateShutdown(() => "member");
  const readFeed = vi.fn(async (url: string): Promise<unknown> => {
    if (!documents.has(url)) throw new Error("404");
    return documents.get(url);
  });
  const updater = createDesktopUpdater({
    config: { ...MAC, ...config },
    native: native as unknown as AutoUpdater,
    guard: {
      currentProtection: () => page.protection,
      intercept: vi.fn(() => "pending" as const),
      runAuthorized(install: () => void, retired: (reason: RetiredReason) => void) {
        updateShutdown.run(install, retired);
        return true;
      },
      updateShutdown,
    },
    readFeed,
    closeWindow: () => updateShutdown.admits("close", page.protection),
    changed() {},
  });
  const finishDownload = (url = FEED.archiveUrl) =>
    native.emit("update-downloaded", {}, "", `RUROVE ${VERSION}`, new Date(), url);
  return {
    updater,
    native,
    page,
    documents,
    readFeed,
    updateShutdown,
    finishDownload,
    /** Up to the point where the native updater has to answer. */
    async startDownload() {
      const result = updater.checkForUpdate();
      await vi.waitFor(() => expect(native.checkForUpdates).toHaveBeenCalled());
      return { result };
    },
  };
};

const downloaded = async () => {
  const world = create();
  const { result } = await world.startDownload();
  world.finishDownload();
  await result;
  return world;
};

test("a new release is downloaded, and installed when the window has closed for it", async () => {
  const { updater, native, updateShutdown } = await downloaded();
  expect(native.setFeedURL).toHaveBeenCalledExactlyOnceWith({ url: FEED.manifestUrl, serverType: "json" });
  expect(updater.status()).toEqual({ state: "downloaded", version: VERSION });
  expect(updater.actions()).toEqual({ check: false, install: true });

  updater.installAfterGuardAck();
  expect(updater.status()).toEqual({ state: "installing", version: VERSION });
  expect(await updater.installAfterWindowClose()).toBe(false);
  expect(native.quitAndInstall).not.toHaveBeenCalled();
  const installed = updater.installAfterWindowClose();
  updateShutdown.ownerGone();
  updater.dispose();
  expect(await installed).toBe(true);
  expect(native.quitAndInstall).toHaveBeenCalledOnce();
});

test.each<[string, object, (world: ReturnType<typeof create>) => void]>([
  [
    "the same version",
    { state: "idle" },
    (w) => w.documents.set(releasePointer(MAC) ?? "", { version: "1.0.17" }),
  ],
  [
    "an older version",
    { state: "idle" },
    (w) => w.documents.set(releasePointer(MAC) ?? "", { version: "1.0.3" }),
  ],
  [
    "no version at all",
    { state: "error", reason: "feed_rejected" },
    (w) => w.documents.set(releasePointer(MAC) ?? "", { latest: VERSION }),
  ],
  [
    "another release than announced",
    { state: "error", reason: "feed_rejected" },
    (w) => w.documents.set(FEED.manifestUrl, { ...MANIFEST, currentRelease: "9.9.9" }),
  ],
  ["nothing readable", { state: "error", reason: "native_update_failed" }, (w) => w.documents.clear()],
])("a feed with %s starts no download", async (_, status, prepare) => {
  const world = create();
  prepare(world);
  expect(await world.updater.checkForUpdate()).toEqual(status);
  expect(world.native.checkForUpdates).not.toHaveBeenCalled();
  expect(world.updater.actions().check).toBe(true);
});

test("nothing is looked for while the page has something to lose, nor installed", async () => {
  const { updater, page, readFeed } = create();
  page.protection = { reason: "recording", sessionId: crypto.randomUUID() };
  expect(await updater.checkForUpdate()).toEqual({ state: "deferred", reason: "owner_protected" });
  page.protection = null;
  expect(await updater.checkForUpdate()).toEqual({ state: "deferred", reason: "protection_unreceived" });
  expect(readFeed).not.toHaveBeenCalled();

  const ready = await downloaded();
  ready.page.protection = { reason: "unsaved", sessionId: null };
  ready.updater.installAfterGuardAck();
  expect(ready.updater.status()).toEqual({ state: "deferred", reason: "owner_protected", version: VERSION });
  expect(ready.updater.actions().install).toBe(true);
});

test.each<[string, string, (world: ReturnType<typeof create>) => void]>([
  [
    "another archive",
    "download_rejected",
    ({ finishDownload }) => finishDownload("https://evil.example/a.zip"),
  ],
  ["an error", "native_update_failed", ({ native }) => native.emit("error", new Error("disk full"))],
  ["no end", "check_timeout", () => vi.advanceTimersByTime(UPDATE_DOWNLOAD_TIMEOUT_MS)],
])("a native updater that reports %s is left alone from then on", async (_, reason, happen) => {
  const world = create();
  const { result } = await world.startDownload();
  happen(world);
  expect(await result).toEqual({ state: "error", reason });
  expect(world.updater.actions()).toEqual({ check: false, install: false });
});

test("an installation that is called off says why, and can be tried again", async () => {
  const { updater, native, updateShutdown } = await downloaded();
  updater.installAfterGuardAck();
  updateShutdown.retire("owner_protected");
  expect(updater.status()).toEqual({ state: "deferred", reason: "owner_protected", version: VERSION });
  updater.installAfterGuardAck();
  native.emit("error", new Error("no rights"));
  expect(updater.status()).toEqual({ state: "error", reason: "native_install_failed", version: VERSION });
  expect(updater.actions().install).toBe(true);
});

test.each<[string, Partial<DesktopUpdateConfig>]>([
  ["unpackaged_application", { packaged: false }],
  ["installer_first_run", { firstRun: true }],
  ["store_managed_updates", { storeManaged: true }],
  ["platform_unsupported", { platform: "linux" }],
  ["windows_signature_acceptance_pending", { platform: "win32" }],
  ["development_channel", { channel: "development" }],
  ["approved_feed_missing", { updateUrl: undefined }],
])("%s: this run never updates itself", async (reason, config) => {
  const { updater, readFeed } = create(config);
  expect(await updater.checkForUpdate()).toEqual({ state: "unconfigured", reason });
  expect(updater.actions()).toEqual({ check: false, install: false });
  expect(readFeed).not.toHaveBeenCalled();
});
