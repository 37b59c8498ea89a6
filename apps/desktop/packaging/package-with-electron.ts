import { cp } from "node:fs/promises";
import { join } from "node:path";
import type { HookFunction, Options } from "@electron/packager";
import { LEGAL_NOTICE } from "@rurove/desktop-contract/settings";
import { devDependencies } from "../../../package.json" with { type: "json" };
import { productName } from "../package.json" with { type: "json" };

export interface PlatformPackage {
  /** Folder of the built application. */
  readonly application: string;
  readonly version: string;
  readonly arch: string;
  /** What people install. */
  readonly file: string;
  /** For what is made on the way. */
  readonly work: string;
  /** Has the platform's binary as it is published; otherwise that is fetched. */
  readonly binaries?: string | undefined;
}

type PlatformOptions = Partial<Options> & Pick<Options, "platform" | "afterCopy">;

const CHROMIUM_LICENCES = "LICENSES.chromium.html";

/** The platform as it was published, seen from the application that was copied into it. */
const publishedFolder = (buildPath: string, platform: string): string =>
  join(buildPath, platform === "darwin" ? "../../../.." : "../..");

/** The platform leaves its licences where neither an installer nor the folder for applications would take them along. */
const takeLicences: HookFunction = async ({ buildPath, platform }) =>
  cp(join(publishedFolder(buildPath, platform), CHROMIUM_LICENCES), join(buildPath, "..", CHROMIUM_LICENCES));

/** The sign-in lies on the disk encrypted, and nobody borrows the signed program to run scripts of their own. */
const setFuses: HookFunction = async ({ buildPath, platform, arch }) => {
  const { FuseV1Options, FuseVersion, flipFuses } = await import("@electron/fuses");
  const program = platform === "darwin" ? "Electron.app" : "electron.exe";
  await flipFuses(join(publishedFolder(buildPath, platform), program), {
    version: FuseVersion.V1,
    // Apple's processors run nothing that was changed after it was signed, not even a trial that nobody signs again.
    resetAdHocDarwinSignature: platform === "darwin" && arch === "arm64",
    [FuseV1Options.EnableCookieEncryption]: true,
    [FuseV1Options.RunAsNode]: false,
    [FuseV1Options.EnableNodeOptionsEnvironmentVariable]: false,
    [FuseV1Options.EnableNodeCliInspectArguments]: false,
  });
};

/** Puts the application into the platform's own binary. Answers with the folder that holds the result. */
export const packageWithElectron = async (
  { application, version, arch, work, binaries }: Omit<PlatformPackage, "file">,
  { afterCopy = [], ...options }: PlatformOptions,
): Promise<string> => {
  const { packager } = await import("@electron/packager");
  const [folder] = await packager({
    dir: application,
    out: work,
    name: productName,
    appVersion: version,
    appCopyright: LEGAL_NOTICE,
    arch: arch as NonNullable<Options["arch"]>,
    electronVersion: devDependencies.electron,
    // The build has bundled all that the application needs.
    prune: false,
    // The shell checks its pages as they lie in their folder.
    asar: false,
    quiet: true,
    ...(binaries && { electronZipDir: binaries }),
    afterCopy: [takeLicences, setFuses, ...afterCopy],
    ...options,
  });
  if (!folder) throw new Error(`Nothing was packaged for ${options.platform} ${arch}.`);
  return folder;
};
