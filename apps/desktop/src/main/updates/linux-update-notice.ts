import type { ReadFeed } from "./read-update-feed";
import { isNewer, latestRelease, releasePointer } from "./release-feed";
import type { DesktopUpdateConfig } from "./update-config";
import { UPDATE_CHECK_TIMEOUT_MS } from "./update-schedule";

export interface LinuxUpdateNoticeOptions {
  readonly config: DesktopUpdateConfig;
  readonly readFeed: ReadFeed;
  /** Called once, for the first newer version. */
  readonly found: () => void;
  /** The user may have installed it since, and goes on with the version that runs. */
  readonly isInstalled: (version: string) => boolean;
}

/** On Linux a new version is only noticed: the user installs it. */
export const createLinuxUpdateNotice = ({
  config,
  readFeed,
  found,
  isInstalled,
}: LinuxUpdateNoticeOptions) => {
  const { packaged, platform, channel, currentVersion } = config;
  const pointer =
    packaged && platform === "linux" && channel !== "development" ? releasePointer(config) : null;
  let newer: string | null = null;

  return {
    available: () => newer !== null && !isInstalled(newer),
    /** Whether asking again can bring anything new. */
    more: () => pointer !== null && newer === null,
    async check(): Promise<{ state: "idle" | "error" }> {
      try {
        const signal = AbortSignal.timeout(UPDATE_CHECK_TIMEOUT_MS);
        const latest = pointer && latestRelease(await readFeed(pointer, signal));
        if (newer === null && latest && isNewer(latest, currentVersion)) {
          newer = latest;
          found();
        }
        return { state: "idle" };
      } catch {
        return { state: "error" };
      }
    },
  };
};
