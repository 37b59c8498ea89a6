import { copyFile, mkdtemp, rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import { basename, dirname, join } from "node:path";
import { version } from "../package.json" with { type: "json" };
import { desktopEnvironment, loadDesktopConfig } from "../src/main/startup/desktop-config";
import { releaseFeed } from "../src/main/updates/release-feed";
import { buildApplication } from "../tooling/build-application";
import { checkSettings } from "../tooling/built-settings";
import { EMBEDDED_CONFIG } from "../tooling/embedded-config";
import { repositoryFolder } from "../tooling/folders";
import { makeDebianPackage } from "./linux/make-debian-package";
import { makeMacArchive } from "./macos/make-mac-archive";
import { publishRelease } from "./publish-release";
import { signingKeys } from "./signing-keys";
import { makeWindowsInstaller } from "./windows/make-windows-installer";

const ICON = "icon.ico";
const ENDINGS: Partial<Record<NodeJS.Platform, string>> = { linux: "deb", darwin: "zip", win32: "exe" };

/** Everything from the sources to what people install on a system like this one. Answers with its folder. */
export const makeRelease = async (env: NodeJS.ProcessEnv = process.env): Promise<string> => {
  const { arch, platform } = process;
  const ending = ENDINGS[platform];
  if (!ending) throw new Error(`There is no release for ${platform}.`);
  checkSettings(env);
  const { releaseChannel, updateUrl } = loadDesktopConfig(
    desktopEnvironment(JSON.stringify(EMBEDDED_CONFIG), {}),
  );
  const keys = signingKeys(releaseChannel, env);
  const line = { updateUrl, channel: releaseChannel, platform, arch };
  const { archiveUrl } = releaseFeed(line, version);
  const name = basename(archiveUrl, "zip") + ending;
  const root = env.RUROVE_PUBLISH || join(repositoryFolder, "release");
  if (!env.RUROVE_PUBLISH) await rm(root, { recursive: true, force: true });

  const work = await mkdtemp(join(tmpdir(), "rurove-release-"));
  try {
    return await publishRelease({
      root,
      line,
      version,
      async fill(folder) {
        const application = join(work, "application");
        await buildApplication(application, { release: true, withRuntime: platform === "linux" });
        const options = {
          application,
          version,
          arch,
          file: join(folder, name),
          work,
          binaries: env.RUROVE_ELECTRON,
        };
        if (platform === "linux") return makeDebianPackage(options);
        if (platform === "darwin") return makeMacArchive(options, keys.mac);
        await copyFile(join(application, "assets", ICON), join(folder, ICON));
        await makeWindowsInstaller({ ...options, iconUrl: `${dirname(archiveUrl)}/${ICON}` }, keys.windows);
      },
    });
  } finally {
    await rm(work, { recursive: true, force: true });
  }
};
