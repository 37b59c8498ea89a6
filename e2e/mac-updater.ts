import { EventEmitter } from "node:events";
import { writeFileSync } from "node:fs";
import { app } from "electron";
import {
  createDesktopUpdater as createUpdater,
  type DesktopUpdaterOptions,
} from "../apps/desktop/src/main/updates/desktop-updater";
import { releaseFeed, releaseName } from "../apps/desktop/src/main/updates/release-feed";

const version = "99.0.0";

/** Only a Mac installs new versions by itself. In a shell built with this, the computer is one, and there is one. */
export const createDesktopUpdater = (options: DesktopUpdaterOptions) => {
  const config = {
    ...options.config,
    channel: "stable",
    platform: "darwin",
    arch: "arm64",
    packaged: true,
    updateUrl: "https://updates.example/desktop",
  } as const;
  const { archiveUrl: url } = releaseFeed(config, version);
  const name = releaseName(version);
  let isQuitting = false;
  const native = Object.assign(new EventEmitter(), {
    setFeedURL() {},
    checkForUpdates: () => native.emit("update-downloaded", {}, "", name, new Date(), url),
    quitAndInstall: () => setTimeout(install, 100),
  });
  /** The platform ends the application by itself. One that has already gone isn't started again. */
  const install = () => {
    if (isQuitting) return;
    writeFileSync(process.env.INSTALLED_VERSION ?? "", version);
    app.quit();
  };
  app.once("will-quit", () => {
    isQuitting = true;
  });
  const releases = [{ version, updateTo: { version, name, url, pub_date: "2027-01-01" } }];
  const readFeed = async (address: string) =>
    address.endsWith("latest.json") ? { version } : { currentRelease: version, releases };
  return createUpdater({ ...options, config, native: native as unknown as typeof options.native, readFeed });
};
