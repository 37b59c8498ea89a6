import { copyFile } from "node:fs/promises";
import { join } from "node:path";
import { LEGAL_NOTICE } from "@rurove/desktop-contract/settings";
import { description } from "../../../../package.json" with { type: "json" };
import { productName } from "../../package.json" with { type: "json" };
import { PACKAGE_NAME } from "../../tooling/build-shell";
import { type PlatformPackage, packageWithElectron } from "../package-with-electron";

/**
 * Today's certificates sign with SHA-256 alone, a word for which each of the two signing tools has a type of its own.
 * Certificate and way of signing stand in variables that they read themselves.
 */
const SIGNING = { hashes: ["sha256"] as never[] };

const icon = join(import.meta.dirname, "../../assets/icon.ico");

export const packageForWindows = (options: Omit<PlatformPackage, "file">, signed: boolean) =>
  packageWithElectron(options, {
    platform: "win32",
    icon,
    // Package and program make up the id by which Windows knows the application's shortcuts and notifications.
    executableName: PACKAGE_NAME,
    win32metadata: { CompanyName: productName, ProductName: productName, FileDescription: productName },
    ...(signed && { windowsSign: SIGNING }),
  });

export interface WindowsInstaller extends PlatformPackage {
  /** Where the list of installed programs finds the application's picture. */
  readonly iconUrl: string;
}

/** An installer that needs no administrator, and starts the application with its own events. */
export const makeWindowsInstaller = async (options: WindowsInstaller, signed: boolean): Promise<void> => {
  const { createWindowsInstaller } = await import("electron-winstaller");
  const outputDirectory = join(options.work, "installer");
  const setupExe = "setup.exe";
  await createWindowsInstaller({
    appDirectory: await packageForWindows(options, signed),
    outputDirectory,
    name: PACKAGE_NAME,
    exe: `${PACKAGE_NAME}.exe`,
    title: productName,
    authors: productName,
    description,
    copyright: LEGAL_NOTICE,
    version: options.version,
    iconUrl: options.iconUrl,
    setupIcon: icon,
    setupExe,
    noMsi: true,
    noDelta: true,
    ...(signed && { windowsSign: SIGNING }),
  });
  await copyFile(join(outputDirectory, setupExe), options.file);
};
