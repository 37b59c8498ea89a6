import { chmod, mkdir, mkdtemp, readFile, rm, writeFile } from "node:fs/promises";
import { createRequire } from "node:module";
import { tmpdir } from "node:os";
import { dirname, join } from "node:path";
import { FuseState, FuseV1Options, getCurrentFuseWire } from "@electron/fuses";
import { type Options, packager } from "@electron/packager";
import { sign } from "@electron/windows-sign";
import { createWindowsInstaller } from "electron-winstaller";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { packageForMac } from "./macos/make-mac-archive";
import { makeWindowsInstaller, packageForWindows } from "./windows/make-windows-installer";

/** What is handed to the tools that only run on these systems, tried out on stand-ins for their files. */

vi.mock("@electron/packager", () => ({ packager: vi.fn(async () => ["packaged"]) }));
vi.mock("electron-winstaller", () => ({ createWindowsInstaller: vi.fn() }));

let work: string;
beforeEach(async () => {
  work = await mkdtemp(join(tmpdir(), "packaging-"));
});
afterEach(async () => {
  vi.unstubAllEnvs();
  await rm(work, { recursive: true });
});

const optionsOf = () => ({ application: work, version: "1.2.3", arch: "x64", work });
const handedOver = () => vi.mocked(packager).mock.lastCall?.[0] as Options;

const PUBLISHED = {
  win32: { program: "electron.exe", fuses: "electron.exe", application: "resources/app" },
  darwin: {
    program: "Electron.app",
    fuses: "Electron.app/Contents/Frameworks/Electron Framework.framework/Electron Framework",
    application: "Electron.app/Contents/Resources/app",
  },
} as const;
/** How the platform's programs carry their switches: a mark, their version and number, then all as published. */
const FUSES = `dL7pKGdnNz796PbbjQWNKmHXBZaB9tsX\x01\x0910110001${"0"}`;

test.each([
  ["win32", (options: ReturnType<typeof optionsOf>) => packageForWindows(options, false)],
  ["darwin", (options: ReturnType<typeof optionsOf>) => packageForMac(options, null)],
] as const)(
  "on %s the sign-in is encrypted, and the program runs nothing but the application",
  async (platform, make) => {
    const { program, fuses, application } = PUBLISHED[platform];
    const buildPath = join(work, application);
    await mkdir(buildPath, { recursive: true });
    await mkdir(dirname(join(work, fuses)), { recursive: true });
    await writeFile(join(work, fuses), `program ${FUSES} program`);
    await writeFile(join(work, "LICENSES.chromium.html"), "");
    await make(optionsOf());
    for (const hook of handedOver().afterCopy ?? [])
      await hook({ buildPath, platform, arch: "x64", electronVersion: "1" });
    expect(await getCurrentFuseWire(join(work, program))).toMatchObject({
      [FuseV1Options.RunAsNode]: FuseState.DISABLE,
      [FuseV1Options.EnableCookieEncryption]: FuseState.ENABLE,
      [FuseV1Options.EnableNodeOptionsEnvironmentVariable]: FuseState.DISABLE,
      [FuseV1Options.EnableNodeCliInspectArguments]: FuseState.DISABLE,
      [FuseV1Options.OnlyLoadAppFromAsar]: FuseState.DISABLE,
    });
  },
);

test("program and installer are signed once, with no option given twice", async () => {
  const log = join(work, "log");
  const tool = join(work, "signtool");
  await writeFile(tool, `#!/bin/sh\necho "$@" >> ${log}\n`);
  await chmod(tool, 0o755);
  vi.stubEnv("WINDOWS_SIGNTOOL_PATH", tool);
  vi.stubEnv("WINDOWS_SIGN_WITH_PARAMS", "/sha1 0123 /csp example");
  await makeWindowsInstaller({ ...optionsOf(), file: join(work, "setup"), iconUrl: "" }, true).catch(
    () => {},
  );

  // The installer's maker has a signing tool of its own.
  const { resolve } = createRequire(import.meta.url);
  const own = createRequire(resolve("electron-winstaller"))("@electron/windows-sign");
  const installer = vi.mocked(createWindowsInstaller).mock.lastCall?.[0];
  await sign({ ...(handedOver().windowsSign as object), files: ["rurove.exe"] });
  await own.sign({ ...installer?.windowsSign, files: ["setup.exe"] });
  const runs = (await readFile(log, "utf8")).trim().split("\n");
  expect(runs).toHaveLength(2);
  for (const run of runs) {
    const flags = run.match(/\/[a-z]\w*(?= )/g) ?? [];
    expect(flags).toEqual([...new Set(flags)]);
    expect(run).toContain("/fd sha256");
  }
});
