import type { DesktopConfig } from "../startup/desktop-config";

export interface DesktopUpdateConfig {
  readonly channel: DesktopConfig["releaseChannel"];
  readonly updateUrl?: string;
  readonly currentVersion: string;
  readonly platform: string;
  readonly arch: string;
  readonly packaged: boolean;
  /** The installer has just started the application and still holds its files. */
  readonly firstRun: boolean;
  readonly storeManaged: boolean;
}

/** Why this run never updates itself; null when it may. */
export const updateConfigurationError = (config: DesktopUpdateConfig): string | null => {
  if (!config.packaged) return "unpackaged_application";
  if (config.firstRun) return "installer_first_run";
  if (config.storeManaged) return "store_managed_updates";
  // Linux packages are installed by hand.
  if (config.platform !== "darwin" && config.platform !== "win32") return "platform_unsupported";
  // Nothing checks the signature of a new version there yet.
  if (config.platform === "win32") return "windows_signature_acceptance_pending";
  if (config.channel === "development") return "development_channel";
  if (config.updateUrl === undefined) return "approved_feed_missing";
  return ["x64", "arm64"].includes(config.arch) ? null : "feed_policy_rejected";
};
