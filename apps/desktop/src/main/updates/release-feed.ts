import { among, ownData, record, recordOf } from "@rurove/desktop-contract/record";
import { updateBase } from "../startup/update-base";
import type { DesktopUpdateConfig } from "./update-config";

/**
 * Where releases are announced:
 *
 *     <base>/<channel>/<platform>/<arch>/latest.json
 *     <base>/<channel>/<platform>/<arch>/<version>/RELEASES.json
 *     <base>/<channel>/<platform>/<arch>/<version>/RUROVE-<platform>-<arch>-<version>.zip
 */

const VERSION = /^(0|[1-9]\d*)\.(0|[1-9]\d*)\.(0|[1-9]\d*)$/;

/** Which releases are meant. */
export type ReleaseLine = Pick<DesktopUpdateConfig, "updateUrl" | "channel" | "platform" | "arch">;

/** One release that may be installed, and nothing else. */
export interface ReleaseFeed {
  readonly version: string;
  readonly manifestUrl: string;
  readonly archiveUrl: string;
}

const numbersOf = (version: unknown): number[] | null => {
  const parts = typeof version === "string" ? VERSION.exec(version)?.slice(1).map(Number) : null;
  return parts?.every(Number.isSafeInteger) ? parts : null;
};

/** False for whatever is no release version. */
export const isNewer = (version: unknown, than: unknown): boolean => {
  const [one, other] = [numbersOf(version), numbersOf(than)];
  if (!one || !other) return false;
  const at = one.findIndex((part, index) => part !== other[index]);
  return at >= 0 && (one[at] as number) > (other[at] as number);
};

const releaseFolder = ({ updateUrl = "", channel, platform, arch }: ReleaseLine): string | null => {
  const base = updateBase(updateUrl);
  return base && `${base.origin}${base.prefix}/${channel}/${platform}/${arch}`;
};

/** The address that names the newest version; null where updates have no address. */
export const releasePointer = (config: ReleaseLine): string | null => {
  const folder = releaseFolder(config);
  return folder && `${folder}/latest.json`;
};

/** The version that a pointer names, or null when it is not one. */
export const latestRelease = (pointer: unknown): string | null => {
  const version = record(pointer, ["version"])?.version;
  return numbersOf(version) ? (version as string) : null;
};

export const releaseFeed = (config: ReleaseLine, version: string): ReleaseFeed => {
  const folder = `${releaseFolder(config)}/${version}`;
  return {
    version,
    manifestUrl: `${folder}/RELEASES.json`,
    archiveUrl: `${folder}/RUROVE-${config.platform}-${config.arch}-${version}.zip`,
  };
};

export const releaseName = (version: string): string => `RUROVE ${version}`;

const isDate = (value: unknown): value is string =>
  typeof value === "string" && !Number.isNaN(Date.parse(value));

/** Whether the manifest offers exactly the release that we would install. */
export const isManifestOf = ({ version, archiveUrl }: ReleaseFeed, manifest: unknown): boolean => {
  const isUpdate = recordOf(
    {
      version: among([version]),
      name: among([releaseName(version)]),
      url: among([archiveUrl]),
      pub_date: isDate,
    },
    { optional: { notes: (_text: unknown): _text is unknown => true } },
  );
  const { currentRelease, releases } = ownData(manifest) ?? {};
  const [release, ...others] = Array.isArray(releases) ? releases.map(ownData) : [];
  return (
    currentRelease === version &&
    others.length === 0 &&
    release?.version === version &&
    isUpdate(release.updateTo)
  );
};
