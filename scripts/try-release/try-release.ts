import { type ChildProcess, execFileSync } from "node:child_process";
import { once } from "node:events";
import { copyFileSync, mkdirSync, openSync, readdirSync, rmSync } from "node:fs";
import { basename, join, relative } from "node:path";
import { setTimeout as sleep } from "node:timers/promises";
import type { Page } from "playwright-core";
import { makeRelease } from "../../apps/desktop/packaging/make-release";
import { startLocalService } from "../../apps/local-service/src/start-local-service";
import { commonMessagesJa } from "../../apps/web/messages/ja/common";
import { pressStart } from "../../e2e/open-recording";
import { ROOT } from "../../workbench/application/build";
import { HUMMED_HZ } from "../../workbench/application/desk";
import { MAIN_ACCOUNT } from "../../workbench/application/sign-in";
import { startVirtualDisplay } from "../../workbench/setup/display";
import { startVirtualSound } from "../../workbench/setup/sound";
import { type BareSystem, makeBareSystem } from "./bare-system";
import { makeCertificate } from "./certificate";
import { EARLIER, makeEarlierPackage } from "./earlier-package";
import { ADDRESS, HOSTS } from "./trial-settings";
import { watchBrowsers } from "./watch-browsers";

const { audioPlayback, auth, live, sessions } = commonMessagesJa;

const PICTURES = join(ROOT, ".run/trial");
/** What the application keeps for its member stays when it goes. */
const OWN_DATA = /^\/home\/member\/\.(?:config|cache)\/RUROVE(?:\/|$)/;
const HTTPS = 443;
/** Long enough for the sound to leave the page in large pieces, which take a way of their own. */
const RECORDED_MS = 30_000;
/** Between what is seen of a recording and its first sample. */
const TOLERANCE_MS = 2000;
const PAGE = /^https:\/\/rurove\/index/;

/** The desk at which the member sits: a display, a speaker and a microphone, into which somebody hums. */
const prepareDesk = async (folder: string, system: BareSystem) => {
  const display = await startVirtualDisplay();
  const sound = await startVirtualSound(folder);
  const { here, within } = system.shared;
  await sound.pactl("load-module", "module-native-protocol-unix", "auth-anonymous=1", `socket=${here}/sound`);
  await sound.playTone(HUMMED_HZ, "voice");
  const env = { ...process.env, DISPLAY: display.name };
  return {
    env: { DISPLAY: display.name, PULSE_SERVER: `unix:${within}/sound` },
    xdotool: (...args: string[]) => execFileSync("xdotool", args, { env, encoding: "utf8" }).trim(),
    takePicture: (file: string) => execFileSync("import", ["-window", "root", file], { env }),
    async dispose() {
      await sound.dispose();
      display.dispose();
    },
  };
};

/** The meeting's player has all of it, and plays. */
const checkSound = async (page: Page, recordedMs: number): Promise<void> => {
  const player = page.getByRole("region", { name: audioPlayback.title });
  await player.getByRole("button", { name: audioPlayback.play, exact: true }).click();
  await player.getByText("00:01").waitFor();
  const lengthMs = Number(await player.getByRole("slider").getAttribute("max"));
  // The player makes room for what is written without its sound, and marks it.
  const gaps = await player.locator(".ui-skip-band").count();
  if (lengthMs < recordedMs - TOLERANCE_MS || gaps > 0)
    throw new Error(`Of ${recordedMs} ms the player has ${lengthMs}, with ${gaps} gaps.`);
};

/**
 * Does with a release what its first user does, on a system that has nothing yet: install, start, sign in through the
 * browser, record, update in the middle of it, remove.
 */
export const tryRelease = async (folder: string, archive: string): Promise<void> => {
  rmSync(PICTURES, { recursive: true, force: true });
  mkdirSync(PICTURES, { recursive: true });
  const release = await makeRelease({ ...process.env, RUROVE_PUBLISH: join(folder, "published") });
  const file = join(release, readdirSync(release)[0] ?? "");

  const { authority, key, cert } = makeCertificate(folder, HOSTS);
  const online = { address: ADDRESS, key, cert };
  const service = await startLocalService({
    port: HTTPS,
    dataFolder: join(folder, "data"),
    asOnline: online,
  });
  const system = await makeBareSystem({
    archive,
    folder: join(folder, "bare"),
    hosts: HOSTS,
    address: ADDRESS,
    authority,
  });
  const desk = await prepareDesk(folder, system);
  const log = openSync(join(PICTURES, "output.log"), "w");
  let pictures = 0;
  const done = (what: string) => {
    pictures += 1;
    const picture = join(PICTURES, `${pictures}-${what.replaceAll(" ", "-")}.png`);
    desk.takePicture(picture);
    console.log(`${what}: ${relative(ROOT, picture)}`);
  };
  const install = (path: string) => {
    copyFileSync(path, join(system.shared.here, basename(path)));
    system.asRoot("apt-get", "install", "-y", join(system.shared.within, basename(path)));
  };
  /** As the start menu does it. */
  const start = () => {
    const entry = system.read("usr/share/applications/rurove.desktop");
    return system.start([/^Exec=(\S+)/m.exec(entry)?.[1] ?? ""], desk.env, log);
  };
  const close = async (application: ChildProcess) => {
    const ended = once(application, "exit");
    desk.xdotool("key", "alt+F4");
    await ended;
  };

  try {
    const clean = new Set(system.files());
    install(makeEarlierPackage(file, folder));
    const pageOf = await watchBrowsers(system);

    const first = start();
    const page = await pageOf("application", PAGE);
    const inBrowser = page.getByRole("button", { name: auth.continueWithGoogle });
    await inBrowser.waitFor();
    done("started");

    await inBrowser.click();
    const approval = await pageOf("member", /\/desktop\/connect/);
    await approval.getByRole("button", { name: MAIN_ACCOUNT }).click();
    await approval.getByRole("link").click();
    while (desk.xdotool("getactivewindow", "getwindowname") !== "RUROVE") await sleep(100);
    const startLive = { name: sessions.startLive };
    await page.getByRole("button", startLive).first().waitFor();
    done("signed in through the browser");

    await page.locator("[data-update-entry]").waitFor();
    done("told of the new version");

    await page.getByRole("button", startLive).first().click();
    await pressStart(page);
    const begun = performance.now();
    install(file);
    // What runs still needs its own files.
    system.read(`usr/lib/rurove/${EARLIER}/package.json`);
    await page.locator("[data-transcript-line]").first().waitFor();
    done("updated while recording");

    await sleep(RECORDED_MS - (performance.now() - begun));
    const recordedMs = performance.now() - begun;
    await page.locator("[data-live-transport]").getByRole("button", { name: live.stop, exact: true }).click();
    await page.waitForURL(/\/review$/);
    await checkSound(page, recordedMs);
    done("recorded and played");

    await close(first);
    const second = start();
    const newPage = await pageOf("application", PAGE);
    await newPage.getByRole("row").nth(1).waitFor();
    done("started again");
    await close(second);

    system.asRoot("apt-get", "remove", "-y", "rurove");
    const added = system.files().filter((path) => !clean.has(path) && /rurove/i.test(path));
    const left = added.filter((path) => !OWN_DATA.test(path));
    if (left.length > 0) throw new Error(`Removed, the package has left ${left.join(", ")}`);
    console.log("removed");
  } catch (error) {
    done("failed");
    throw error;
  } finally {
    await system.dispose();
    await desk.dispose();
    await service.close();
  }
};
