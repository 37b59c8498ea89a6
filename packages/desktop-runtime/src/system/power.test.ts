import { spawn } from "node:child_process";
import { once } from "node:events";
import { interface as dbusInterface, type MessageBus, sessionBus } from "dbus-next";
import { afterAll, beforeAll, expect, test } from "vitest";
import { openBus } from "./bus";
import { createPowerMonitor } from "./power-monitor";
import { createPowerSaveBlocker } from "./power-save-blocker";

/** The desktop's own service, as far as we use it. */
class ScreenSaver extends dbusInterface.Interface {
  readonly applications: string[] = [];
  Inhibit(application: string) {
    this.applications.push(application);
    return 1;
  }
}
ScreenSaver.configureMembers({ methods: { Inhibit: { inSignature: "ss", outSignature: "u" } } });

class Login extends dbusInterface.Interface {
  PrepareForSleep(before: boolean) {
    return before;
  }
}
Login.configureMembers({ signals: { PrepareForSleep: { signature: "b" } } });

const daemon = spawn("dbus-daemon", ["--session", "--nofork", "--print-address"], {
  stdio: ["ignore", "pipe", "ignore"],
});
let desktop: MessageBus;

beforeAll(async () => {
  const [address] = await once(daemon.stdout, "data");
  process.env.DBUS_SESSION_BUS_ADDRESS = String(address).trim();
  process.env.DBUS_SYSTEM_BUS_ADDRESS = process.env.DBUS_SESSION_BUS_ADDRESS;
  desktop = sessionBus();
});
afterAll(() => {
  desktop.disconnect();
  daemon.kill();
});

test("the display stays on as long as a blocker is held", async () => {
  const service = new ScreenSaver("org.freedesktop.ScreenSaver");
  desktop.export("/org/freedesktop/ScreenSaver", service);
  await desktop.requestName("org.freedesktop.ScreenSaver", 0);
  const left: unknown[] = [];
  const names = { interface: "org.freedesktop.DBus", member: "NameOwnerChanged" };
  const watcher = await openBus("session");
  await watcher.onSignal(names, ([name, , owner]) => owner === "" && left.push(name));
  const blocker = createPowerSaveBlocker("RUROVE", () => {
    throw new Error("The pages need not be asked");
  });
  const id = blocker.start();
  await expect.poll(() => service.applications).toEqual(["RUROVE"]);
  expect(blocker.stop(id)).toBe(true);
  expect(blocker.stop(id)).toBe(false);
  // The desktop forgets the wish when whoever had it leaves the bus.
  await expect.poll(() => left).toHaveLength(1);
  watcher.close();
});

test("the application hears when the computer sleeps and wakes", async () => {
  const login = new Login("org.freedesktop.login1.Manager");
  desktop.export("/org/freedesktop/login1", login);
  const monitor = createPowerMonitor();
  const heard: string[] = [];
  monitor.on("suspend", () => heard.push("suspend"));
  monitor.on("resume", () => heard.push("resume"));
  await expect
    .poll(() => {
      login.PrepareForSleep(heard.length === 0);
      return heard.slice(0, 2);
    })
    .toEqual(["suspend", "resume"]);
});
