import { type ChildProcess, execFile, execFileSync } from "node:child_process";
import { once } from "node:events";
import { copyFileSync, mkdirSync, openSync, rmSync } from "node:fs";
import { basename, join, relative } from "node:path";
import { setTimeout as sleep } from "node:timers/promises";
import { promisify } from "node:util";
import type { Page } from "playwright-core";
import { startLocalService } from "../../apps/local-service/src/start-local-service";
import { commonMessagesJa } from "../../apps/web/messages/ja/common";
import { pressStart } from "../../e2e/open-recording";
import { strength } from "../../e2e/tones";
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
/** Half a second of what the speaker plays, as tones are measured: 16,000 samples of two bytes in each. */
const HEARD_BYTES = 16_000;
const HEARING = `parec --device=speaker.monitor --raw --format=s16le --rate=16000 --channels=1 | head -c ${HEARD_BYTES}`;
const AUDIBLE = 0.01;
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
    /** How loud the speaker plays what was hummed. */
    async listen(): Promise<number> {
      const options = { env: { ...env, ...sound.env }, encoding: "buffer" } as const;
      const { stdout } = await promisify(execFile)("sh", ["-c", HEARING], options);
      return strength(new Int16Array(Uint8Array.from(stdout).buffer), HUMMED_HZ);
    },
    takePicture: (file: string) => execFileSync("import", ["-window", "root", file], { env }),
    async dispose() {
      await sound.dispose();
      display.dispose();
    },
  };
};

/** The meeting's player has all of it, and plays so that it is heard. */
const checkSound = async (page: Page, recordedMs: number, listen: () => Promise<number>): Promise<void> => {
  const player = page.getByRole("region", { name: audioPlayback.title });
  await player.getByRole("button", { name: audioPlayback.play, exact: true }).click();
  await player.getByText("00:01").waitFor();
  const lengthMs = Number(await player.getByRole("slider").getAttribute("max"));
  // The player makes room for what is written without its sound, and marks it.
  const gaps = await player.locator(".ui-skip-band").count();
  if (lengthMs < recordedMs - TOLERANCE_MS || gaps > 0)
    throw new Error(`Of ${recordedMs} ms the player has ${lengthMs}, with ${gaps} gaps.`);
  const loudness = await listen();
  if (loudness < AUDIBLE) throw new Error(`The player plays, but what was hummed is only ${loudness} loud.`);
};

/**
 * Does with a release what its first user does, on a system that has nothing yet: install, start, sign in through the
 * browser, record, update in the middle of it, remove.
 */
export const tryRelease = async (file: string, folder: string, archive: string): Promise<void> => {
  const pictureFolder = join(PICTURES, archive);
  rmSync(pictureFolder, { recursive: true, force: true });
  mkdirSync(pictureFolder, { recursive: true });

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
  const log = openSync(join(pictureFolder, "output.log"), "w");
  let pictures = 0;
  const done = (what: string) => {
    pictures += 1;
    const picture = join(pictureFolder, `${pictures}-${what.replaceAll(" ", "-")}.png`);
    desk.takePicture(picture);
    console.log(`${what}: ${relative(ROOT, picture)}`);
  };
  const handOver = (path: string): string => {
    copyFileSync(path, join(system.shared.here, basename(path)));
    return join(system.shared.within, basename(path));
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
    system.asRoot("apt-get", "install", "-y", handOver(makeEarlierPackage(file, folder)));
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
    // Between these two steps lies whatever else the system installs.
    system.asRoot("dpkg", "--unpack", handOver(file));
    if (system.has(`usr/lib/rurove/${EARLIER}`))
      throw new Error("The system was to take the files of the version that runs.");
    await page.locator("[data-transcript-line]").first().waitFor();
    await sleep(RECORDED_MS - (performance.now() - begun));
    const recordedMs = performance.now() - begun;
    await page.locator("[data-live-transport]").getByRole("button", { name: live.stop, exact: true }).click();
    await page.waitForURL(/\/review$/);
    await checkSound(page, recordedMs, desk.listen);
    done("recorded and heard while the system installs");
    system.asRoot("dpkg", "--configure", "rurove");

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
