import { spawnSync } from "node:child_process";
import { readFileSync, readlinkSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { afterAll, beforeAll, expect, test } from "vitest";
import { startElectron } from "../testing/start-electron";

let runtime: Awaited<ReturnType<typeof startElectron>>;
beforeAll(async () => {
  runtime = await startElectron("--headless");
});
afterAll(() => runtime.end());

test("quitting asks everybody before the call returns, and ends once all windows have closed and nobody puts it off", async () => {
  const { app } = runtime.electron;
  const seen: string[] = [];
  const windows = [await runtime.open(), await runtime.open()].map(({ window }) => window);
  for (const [number, window] of windows.entries())
    window.on("close", () => seen.push(`close ${number}`)).on("closed", () => seen.push("closed"));
  app.on("before-quit", () => seen.push("before-quit"));

  windows[0]?.once("close", (event) => event.preventDefault());
  app.quit();
  expect(seen.splice(0)).toEqual(["before-quit", "close 0"]);
  expect(windows.some((window) => window.isDestroyed())).toBe(false);

  app.once("will-quit", (event) => {
    seen.push("will-quit");
    event.preventDefault();
    setImmediate(() => app.quit());
  });
  const exitCode = new Promise((resolve) => {
    process.exit = resolve as never;
  });
  app.quit();
  expect(seen.splice(0)).toEqual(["before-quit", "close 0", "close 1"]);
  expect(await exitCode).toBe(0);
  expect(seen).toEqual(["closed", "closed", "will-quit", "before-quit"]);
});

test("a fault that nobody catches does not end an application that is in use", () => {
  const script = `
    const { app } = require("electron");
    app.whenReady().then(() => {
      setTimeout(() => app.exit(3), 100);
      setTimeout(() => { throw new Error("thrown"); });
      throw new Error("rejected");
    });`;
  writeFileSync(join(runtime.folder, "faulty.js"), script);
  const { status, stderr } = spawnSync(
    process.execPath,
    ["faulty.js", `--user-data-dir=${join(runtime.folder, "faulty")}`, "--headless"],
    { cwd: runtime.folder, encoding: "utf8" },
  );
  expect(status).toBe(3);
  expect(stderr).toMatch(/rejected.*thrown/s);
});

test.each<[string, { program?: string; place?: string }]>([
  ["a browser that is missing", { program: "/nowhere/browser" }],
  ["a browser that ends at once", { program: "/bin/false" }],
  ["a place where nothing can be written", { place: "/dev/null" }],
])("%s is a failure that says so and leaves no lock", (_, { program, place = runtime.folder }) => {
  const folder = join(place, "other");
  // Who starts an installed application from a menu sees no other output.
  const shown = join(runtime.folder, "shown");
  writeFileSync(join(runtime.folder, "zenity"), `#!/bin/sh\necho "$@" > ${shown}\n`, { mode: 0o755 });
  const { status, stderr } = spawnSync(
    process.execPath,
    ["main.js", `--user-data-dir=${folder}`, "--headless"],
    {
      cwd: runtime.folder,
      env: {
        ...process.env,
        ...(program && { RUROVE_BROWSER: program }),
        RUROVE_LAUNCHER: "/usr/bin/example",
        PATH: `${runtime.folder}:${process.env.PATH}`,
      },
      encoding: "utf8",
    },
  );
  expect(status).toBe(1);
  expect(stderr).toContain("cannot start");
  expect(readFileSync(shown, "utf8")).toContain("cannot start");
  expect(() => readlinkSync(join(folder, "instance.lock"))).toThrow();
});
