import { execFile } from "node:child_process";
import { mkdir, writeFile } from "node:fs/promises";
import { join } from "node:path";
import { promisify } from "node:util";
import type { HookFunction } from "@electron/packager";
import { productName } from "../../package.json" with { type: "json" };
import { RETURN_SCHEME } from "../../src/main/startup/return-link";
import { type PlatformPackage, packageWithElectron } from "../package-with-electron";
import { USAGE_TEXTS } from "./usage-texts";

const run = promisify(execFile);

export interface MacSigning {
  /** The certificate's name in the keychain. */
  readonly identity: string;
  /** The name under which "notarytool store-credentials" has put the rest there. */
  readonly keychainProfile: string;
}

const addUsageTexts: HookFunction = async ({ buildPath }) => {
  for (const [locale, texts] of Object.entries(USAGE_TEXTS)) {
    const folder = join(buildPath, "..", `${locale}.lproj`);
    const lines = Object.entries(texts).map(([key, text]) => `${key} = ${JSON.stringify(text)};\n`);
    await mkdir(folder, { recursive: true });
    await writeFile(join(folder, "InfoPlist.strings"), lines.join(""));
  }
};

export const packageForMac = (options: Omit<PlatformPackage, "file">, signing: MacSigning | null) =>
  packageWithElectron(options, {
    platform: "darwin",
    icon: join(import.meta.dirname, "icon.icns"),
    appBundleId: "com.rurove.rurove",
    appCategoryType: "public.app-category.business",
    protocols: [{ name: productName, schemes: [RETURN_SCHEME] }],
    extendInfo: USAGE_TEXTS.en,
    afterCopy: [addUsageTexts],
    ...(signing && {
      osxSign: {
        identity: signing.identity,
        optionsForFile: () => ({ entitlements: join(import.meta.dirname, "entitlements.plist") }),
        // Without its signature the system would refuse to open what looks like a release.
        continueOnError: false,
      },
      osxNotarize: { keychainProfile: signing.keychainProfile },
    }),
  });

/** The archive that people install from, and that an installed application updates itself from. */
export const makeMacArchive = async (options: PlatformPackage, signing: MacSigning | null): Promise<void> => {
  const folder = await packageForMac(options, signing);
  // Keeps the links and attributes that the signature covers.
  const args = ["-c", "-k", "--sequesterRsrc", "--keepParent"];
  await run("ditto", [...args, join(folder, `${productName}.app`), options.file]);
};
