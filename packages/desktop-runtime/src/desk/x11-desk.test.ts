import { execFileSync, spawn } from "node:child_process";
import { once } from "node:events";
import { copyFileSync, mkdirSync, writeFileSync } from "node:fs";
import { delimiter, join } from "node:path";
import type { Readable } from "node:stream";
import { setTimeout as sleep } from "node:timers/promises";
import type { BrowserWindow, Rectangle } from "electron";
import { afterAll, afterEach, beforeAll, expect, test, vi } from "vitest";
import { startBrowser } from "../launch/browser-process";
import { findBrowser } from "../launch/find-browser";
import { startElectron } from "../testing/start-electron";
import { createX11Desk } from "./x11-desk";

/** Ends with us, also where a test run is broken off. */
const display = ["Xvfb", "-displayfd", "3", "-screen", "0", "1200x800x24"];
const screen = spawn("setpriv", ["--pdeathsig", "TERM", ...display], {
  stdio: ["ignore", "ignore", "ignore", "pipe"],
});
let manager: ReturnType<typeof spawn>;
let runtime: Awaited<ReturnType<typeof startElectron>>;

/** Closed after the test: one that it left open would be seen by the next. */
const opened: BrowserWindow[] = [];
const open: typeof runtime.open = async (...page) => {
  const { window, run } = await runtime.open(...page);
  opened.push(window);
  return { window, run };
};

beforeAll(async () => {
  const [number] = await once(screen.stdio[3] as Readable, "data");
  process.env.DISPLAY = `:${String(number).trim()}`;
  manager = spawn("openbox", [], { stdio: "ignore" });
  runtime = await startElectron();
  // The browser would end with its last window.
  await runtime.open("", { show: false });
});
afterEach(async () => {
  for (const window of opened.splice(0)) {
    const closed = once(window, "closed");
    window.close();
    await closed;
  }
});
afterAll(async () => {
  await runtime.end();
  manager.kill();
  screen.kill();
});

/** Ids of the windows that somebody in front of the screen can see. */
const seen = (title = "rurove"): string[] => {
  try {
    const found = execFileSync("xdotool", ["search", "--onlyvisible", "--name", title], { stdio: "pipe" });
    return found.toString().trim().split("\n");
  } catch {
    return [];
  }
};
/** While the window manager puts its frame around a window, nobody sees it for a moment. */
const untilSeen = (title?: string) =>
  vi.waitUntil(() => {
    const [id, ...others] = seen(title);
    return others.length === 0 && id;
  });

const rootWindow = () => /Window id: (0x\w+)/.exec(execFileSync("xwininfo", ["-root"]).toString())?.[1] ?? "";

test("a window appears only when it is shown, and goes when it is hidden", async () => {
  const { window } = await open("", { show: false, width: 500, height: 400 });
  expect(seen()).toEqual([]);
  window.show();
  await expect.poll(() => seen()).toHaveLength(1);
  window.hide();
  await expect.poll(() => seen()).toEqual([]);
  window.show();
  await expect.poll(() => seen()).toHaveLength(1);
});

test("maximised while it is hidden, a window appears empty and without the keyboard", async () => {
  await open("", { show: true });
  const id = await untilSeen();
  const inFront = () => execFileSync("xdotool", ["getactivewindow"]).toString().trim();
  await expect.poll(inFront).toBe(id);

  const window = new runtime.electron.BrowserWindow({ show: false, webPreferences: { partition: "test" } });
  opened.push(window);
  const ready = vi.fn();
  window.on("ready-to-show", ready);
  window.maximize();
  await expect.poll(() => window.isMaximized()).toBe(true);
  expect(inFront()).toBe(id);
  await window.loadURL("rurove://app/index.html");
  window.show();
  await expect.poll(inFront).not.toBe(id);
  expect(ready).not.toHaveBeenCalled();
});

test("a window that the window manager takes over too early goes out of sight again, and opens as it was asked to", async () => {
  const { window, run } = await open("", { show: false });
  await run(`document.title = "early"`);
  const hidden = () => execFileSync("xdotool", ["search", "--name", "early"]).toString().trim();
  await expect.poll(hidden).toMatch(/^\d+$/);
  execFileSync("xdotool", ["windowreparent", hidden(), rootWindow()]);
  // The window manager works in order: when this shows, it has been through all that was before.
  const later = spawn("xmessage", ["-title", "later", "x"]);
  await expect.poll(() => seen("later")).toHaveLength(1);
  later.kill();
  await expect.poll(() => seen("early")).toEqual([]);
  window.maximize();
  window.show();
  await expect.poll(() => [window.isMaximized(), window.getBounds().width]).toEqual([true, 1200]);
});

test("a browser that was faster than we are still gets its window hidden", async () => {
  const browser = startBrowser({
    program: findBrowser() ?? "",
    folder: join(runtime.folder, "fast"),
    applicationName: "rurove",
    address: "data:text/html,early",
    headless: false,
    proxy: "http://127.0.0.1:9",
    lacksLetters: false,
    switches: [],
  });
  const early = () => seen("early");
  await expect.poll(early).toHaveLength(1);
  const desk = await createX11Desk(process.env.DISPLAY ?? "", browser.pid ?? 0);
  await desk.windowTitled("early");
  expect(early()).toEqual([]);
  desk.dispose();
  browser.kill();
  await once(browser, "exit");
});

test("a window that opens maximised goes back to the size that it had before", async () => {
  const bounds = { x: 150, y: 100, width: 500, height: 400 };
  const { window } = await open("", { ...bounds, show: false });
  window.maximize();
  window.show();
  await expect
    .poll(() => [window.isMaximized(), window.getBounds().width, window.getNormalBounds()])
    .toEqual([true, 1200, bounds]);
  window.restore();
  await expect.poll(() => window.getBounds()).toEqual(bounds);
  window.minimize();
  await expect.poll(() => window.isMinimized()).toBe(true);
  window.restore();
  await expect.poll(() => [window.isMinimized(), window.getBounds()]).toEqual([false, bounds]);
});

test("a window comes back as it was hidden, however slow the window manager is", async () => {
  const { window } = await open("", { show: false, alwaysOnTop: true });
  window.maximize();
  window.show();
  await expect.poll(() => window.isMaximized()).toBe(true);
  manager.kill("SIGSTOP");
  window.hide();
  window.show();
  await sleep(300);
  manager.kill("SIGCONT");
  await sleep(300);
  const id = await untilSeen();
  const states = () => execFileSync("xprop", ["-id", id, "_NET_WM_STATE"]).toString();
  await expect.poll(states).toMatch(/MAXIMIZED_HORZ/);
  expect(states()).toContain("ABOVE");
});

test("a window tells when it has left full screen", async () => {
  const { window } = await open("", { show: true });
  await untilSeen();
  window.setFullScreen(true);
  await expect.poll(() => window.isFullScreen()).toBe(true);
  const left = once(window, "leave-full-screen");
  window.setFullScreen(false);
  await left;
  expect(window.isFullScreen()).toBe(false);
});

test("a minimised page slows down, unless the application needs it", async () => {
  const { window, run } = await open("", { show: true });
  await untilSeen();
  await run("globalThis.ticks = 0; setInterval(() => { ticks += 1; }, 20)");
  const ticksInTwoSeconds = async () => {
    // The moment of the change counts for neither.
    await sleep(500);
    await run("ticks = 0");
    await sleep(2000);
    return run("ticks");
  };
  window.hide();
  window.show();
  // It counts also before the window manager has shown the window.
  window.minimize();
  await expect.poll(() => window.isMinimized()).toBe(true);
  expect(await ticksInTwoSeconds()).toBeLessThan(5);
  window.webContents.setBackgroundThrottling(false);
  expect(await ticksInTwoSeconds()).toBeGreaterThan(20);
});

test("the dialog for a file stays in front of the window that saves it", async () => {
  const { run } = await open("", { show: true });
  const id = await untilSeen();
  // Stands in for the desktop's own dialog.
  const program = `#!/bin/sh
    xmessage -title choose where &
    until xprop -name choose -f _NET_WM_PID 32c -set _NET_WM_PID $$; do sleep 0.05; done
    wait`;
  writeFileSync(join(runtime.folder, "zenity"), program, { mode: 0o755 });
  vi.stubEnv("PATH", runtime.folder + delimiter + process.env.PATH);
  const ended = once(runtime.session, "will-download").then(([, item]) => once(item, "done"));
  await run(`{
    const link = document.createElement("a");
    link.href = URL.createObjectURL(new Blob(["x"]));
    link.download = "x.txt";
    link.click();
  }`);
  const dialog = await untilSeen("choose");
  const owner = () => execFileSync("xprop", ["-id", dialog, "WM_TRANSIENT_FOR"]).toString().trim();
  await expect.poll(owner).toMatch(new RegExp(`# 0x${Number(id).toString(16)}$`));
  execFileSync("xdotool", ["windowkill", dialog]);
  await ended;
  vi.unstubAllEnvs();
});

test("on a dense display a window opens where it was left, and keeps its smallest size", async () => {
  const dense = await startElectron("--force-device-scale-factor=2");
  const bounds = { x: 150, y: 100, width: 300, height: 200 };
  const { window } = await dense.open("", { ...bounds, minWidth: 250, minHeight: 150, frame: false });
  const id = await untilSeen();
  const place = () => execFileSync("xwininfo", ["-id", id]).toString();
  await expect.poll(place).toMatch(/Absolute upper-left X: +300\n.*Y: +200\n/);
  expect(execFileSync("xprop", ["-id", id, "WM_NORMAL_HINTS"]).toString()).toMatch(
    /minimum size: 500 by 300/,
  );
  await sleep(200);
  expect(window.getBounds()).toEqual(bounds);
  await dense.end();
});

test("where a unit is one and a half pixels, a window stays where the user puts it", async () => {
  const dense = await startElectron("--force-device-scale-factor=1.5");
  const bounds = { x: 100, y: 80, width: 301, height: 201 };
  const { window, run } = await dense.open("", { ...bounds, frame: false });
  // A page takes no press before there is something to see on it.
  await run(`document.documentElement.style = "height: 100vh; -webkit-app-region: drag";
    document.body.textContent = "Hold me here";
    new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)))`);
  const id = await untilSeen();
  await sleep(500);
  expect(window.getBounds()).toEqual(bounds);

  execFileSync("xdotool", ["windowsize", id, "700", "401"]);
  const isResized = () => {
    const { width, height } = window.getBounds();
    return Math.abs(width - 700 / 1.5) < 2 && Math.abs(height - 401 / 1.5) < 2;
  };
  // Sooner than a browser that sees it otherwise would be believed.
  await expect.poll(isResized, { timeout: 3000 }).toBe(true);

  const { x, y, ...size } = window.getBounds();
  execFileSync("xdotool", ["mousemove", "300", "250", "mousedown", "1", "mousemove", "331", "271"]);
  await expect.poll(() => window.getBounds()).toEqual({ x: x + 21, y: y + 14, ...size });
  execFileSync("xdotool", ["mouseup", "1"]);
  await dense.end();
});

test("a window without a frame is moved by the pointer and keeps its smallest size", async () => {
  const { window, run } = await open("", {
    ...{ x: 100, y: 100, width: 500, height: 300, minWidth: 400, minHeight: 240 },
    ...{ frame: false, alwaysOnTop: true },
  });
  // A page takes no press before there is something to see on it.
  await run(`document.documentElement.style = "height: 100vh; overflow: hidden; -webkit-app-region: drag";
    document.body.textContent = "Hold me here";
    document.body.style = "height: 80vh; margin: 0; overflow: scroll";
    new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)))`);
  /** Lets go once the window has followed, as a person does. */
  const drag = async (from: [number, number], to: [number, number], end: Rectangle) => {
    const way = ["mousemove", ...from.map(String), "mousedown", "1", "mousemove", ...to.map(String)];
    execFileSync("xdotool", way);
    await expect.poll(() => window.getBounds()).toEqual(end);
    execFileSync("xdotool", ["mouseup", "1"]);
  };
  const id = await untilSeen();
  const moved = vi.fn();
  window.on("move", moved);
  await drag([300, 200], [340, 230], { x: 140, y: 130, width: 500, height: 300 });
  expect(moved).toHaveBeenCalled();
  // The right edge, far to the left.
  await drag([638, 200], [200, 200], { x: 140, y: 130, width: 400, height: 300 });
  expect(execFileSync("xprop", ["-id", id, "_NET_WM_STATE"]).toString()).toContain("_NET_WM_STATE_ABOVE");
});

test("on a desk that it knows, an application is ready before its browser has said a word", async () => {
  const { folder } = runtime;
  const user = join(folder, "known");
  mkdirSync(user);
  copyFileSync(join(folder, "user/displays.json"), join(user, "displays.json"));
  const silent = join(folder, "silent-browser");
  writeFileSync(silent, "#!/bin/sh\nexec cat <&3 >/dev/null\n", { mode: 0o755 });
  const main = join(folder, "ready.js");
  writeFileSync(main, 'require("electron").app.whenReady().then(() => process.exit(7));');
  const application = spawn(process.execPath, [main, `--user-data-dir=${user}`], {
    stdio: "ignore",
    env: { ...process.env, RUROVE_BROWSER: silent },
    timeout: 30_000,
    killSignal: "SIGKILL",
  });
  expect(await once(application, "exit")).toEqual([7, null]);
});
