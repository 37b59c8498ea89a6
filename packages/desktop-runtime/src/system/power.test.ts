import { spawn } from "node:child_process";
import { once } from "node:events";
import { afterAll, beforeAll, expect, test } from "vitest";
import { openService } from "../testing/open-service";
import { openBus } from "./bus";
import { createPowerMonitor } from "./power-monitor";
import { createPowerSaveBlocker } from "./power-save-blocker";

const daemon = spawn("dbus-daemon", ["--session", "--nofork", "--print-address"], {
  stdio: ["ignore", "pipe", "ignore"],
});

beforeAll(async () => {
  const [address] = await once(daemon.stdout, "data");
  process.env.DBUS_SESSION_BUS_ADDRESS = String(address).trim();
  process.env.DBUS_SYSTEM_BUS_ADDRESS = process.env.DBUS_SESSION_BUS_ADDRESS;
});
afterAll(() => {
  daemon.kill();
});

test("the display stays on as long as a blocker is held", async () => {
  const applications: unknown[] = [];
  const desktop = await openService("org.freedesktop.ScreenSaver", [
    {
      path: "/org/freedesktop/ScreenSaver",
      interface: "org.freedesktop.ScreenSaver",
      member: "Inhibit",
      signature: "u",
      answer: (application) => applications.push(application),
    },
  ]);
  const left: unknown[] = [];
  const names = { interface: "org.freedesktop.DBus", member: "NameOwnerChanged" };
  const watcher = await openBus("session");
  await watcher.onSignal(names, ([name, , owner]) => owner === "" && left.push(name));
  const blocker = createPowerSaveBlocker("RUROVE", () => {
    throw new Error("The pages need not be asked");
  });
  const id = blocker.start();
  await expect.poll(() => applications).toEqual(["RUROVE"]);
  expect(blocker.stop(id)).toBe(true);
  expect(blocker.stop(id)).toBe(false);
  // The desktop forgets the wish when whoever had it leaves the bus.
  await expect.poll(() => left).toHaveLength(1);
  watcher.close();
  desktop.close();
});

test("the application hears when the computer sleeps and wakes", async () => {
  const desktop = await openService("org.freedesktop.login1", []);
  const signal = { path: "/org/freedesktop/login1", interface: "org.freedesktop.login1.Manager" };
  const monitor = createPowerMonitor();
  const heard: string[] = [];
  monitor.on("suspend", () => heard.push("suspend"));
  monitor.on("resume", () => heard.push("resume"));
  await expect
    .poll(() => {
      desktop.signal({ ...signal, member: "PrepareForSleep", signature: "b", body: [heard.length === 0] });
      return heard.slice(0, 2);
    })
    .toEqual(["suspend", "resume"]);
  desktop.close();
});
