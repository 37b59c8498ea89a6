import { setTimeout as sleep } from "node:timers/promises";
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { startElectron, type TestPage } from "../testing/start-electron";

let runtime: Awaited<ReturnType<typeof startElectron>>;
let page: TestPage;

beforeAll(async () => {
  runtime = await startElectron("--headless", "--use-fake-device-for-media-stream");
  page = await runtime.open();
});
afterAll(() => runtime.end());

const MICROPHONE = `navigator.mediaDevices.getUserMedia({ audio: true })
  .then((stream) => stream.getAudioTracks()[0].readyState, (error) => error.name)`;
const NOTIFICATIONS = "Notification.requestPermission()";
const CLIPBOARD = `navigator.clipboard.writeText("x").then(() => "written", (error) => error.name)`;

test.each([
  ["the microphone", MICROPHONE, "NotAllowedError", "live", "media", ["audio"]],
  ["notifications", NOTIFICATIONS, "denied", "granted", "notifications", []],
  ["the clipboard", CLIPBOARD, "NotAllowedError", "written", "clipboard-sanitized-write", []],
])(
  "the application decides about %s, each time",
  async (_, script, refused, granted, permission, mediaTypes) => {
    const asked = vi.fn();
    const answer = (allowed: boolean) =>
      runtime.session.setPermissionRequestHandler((_contents, name, callback, details) => {
        asked(name, details);
        callback(allowed);
      });
    answer(false);
    expect(await page.run(script)).toBe(refused);
    answer(true);
    expect(await page.run(script)).toBe(granted);
    const details = {
      isMainFrame: true,
      requestingUrl: "rurove://app/index.html",
      securityOrigin: "rurove://app/",
      mediaTypes,
    };
    expect(asked.mock.calls).toEqual([
      [permission, details],
      [permission, details],
    ]);
  },
);

test("a page reads the names of the microphones as soon as the application lets it", async () => {
  const NAMES = `navigator.mediaDevices.enumerateDevices()
    .then((devices) => devices.filter(({ kind }) => kind === "audioinput").map(({ label }) => label))`;
  const trusted = new Set<unknown>();
  runtime.session.setPermissionCheckHandler(
    (contents, permission, _origin, { mediaType }) =>
      permission === "media" && mediaType === "audio" && trusted.has(contents),
  );
  trusted.add(page.window.webContents);
  page.window.webContents.reload();
  await expect.poll(() => page.run(NAMES)).toContain("Fake Default Audio Input");

  // A window that may not have it leaves the microphone to the one that is using it.
  runtime.session.setPermissionRequestHandler((_contents, _name, callback) => callback(true));
  await page.run(`${MICROPHONE.replace("=> stream", "=> (globalThis.stream = stream)")}`);
  await runtime.open();
  await sleep(200);
  expect(await page.run("stream.getAudioTracks()[0].readyState")).toBe("live");
});

test("what nobody decides about is refused without a question to the user", async () => {
  const place = await page.run(
    `new Promise((resolve) => navigator.geolocation.getCurrentPosition(resolve, (error) => resolve(error.code)))`,
  );
  expect(place).toBe(1);
  expect(
    await page.run(`navigator.mediaDevices.getDisplayMedia({ audio: true }).catch((error) => error.name)`),
  ).toBe("NotAllowedError");
});

test("what would put a question of the browser's own to the user is not there", async () => {
  const found = await page.run(`[
    ...["showOpenFilePicker", "showSaveFilePicker", "showDirectoryPicker", "EyeDropper"].filter((name) => name in window),
    ...["usb", "hid", "serial", "bluetooth"].filter((name) => name in navigator),
  ]`);
  expect(found).toEqual([]);
});
