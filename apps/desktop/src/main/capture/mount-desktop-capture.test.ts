import type { DesktopCapturerSource, Streams, WebFrameMain } from "electron";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { fakeFrame, fakePage } from "../../testing/fake-page";
import { LOCAL_MAIN_DOCUMENT } from "../../wire/local-documents";
import { TrustedWindowRegistry } from "../bridge/trusted-window-registry";
import { mountDesktopCapture } from "./mount-desktop-capture";
import type { DisplayMediaHandler, DisplayMediaRequest } from "./trusted-request";

const SCREEN = { id: "screen:0:0", name: "Screen" } as DesktopCapturerSource;
const SOURCES = [{ id: "window:1:0", name: "Editor" } as DesktopCapturerSource, SCREEN];
const HOSTS = {
  linux: { platform: "linux", arch: "x64", version: "6.1.0" },
  win32: { platform: "win32", arch: "x64", version: "10.0.22631" },
  old: { platform: "win32", arch: "x64", version: "10.0.19045" },
} as const;

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const create = async (host: keyof typeof HOSTS, sources: readonly DesktopCapturerSource[] = SOURCES) => {
  const page = fakePage();
  const registry = new TrustedWindowRegistry({ trustedPreviewChild: () => false });
  const frame = page.show(LOCAL_MAIN_DOCUMENT);
  registry.register(page.contents, "main");
  const replaceDocument = () => {
    const next = page.show(LOCAL_MAIN_DOCUMENT);
    registry.register(page.contents, "main");
    return next as WebFrameMain;
  };
  const setDisplayMediaRequestHandler = vi.fn<(handler: DisplayMediaHandler) => void>();
  Object.assign(page.contents, { session: { setDisplayMediaRequestHandler } });
  const setCapabilities = vi.fn();
  await mountDesktopCapture({
    contents: page.contents,
    registry,
    bridge: { setCapabilities },
    host: HOSTS[host],
    capturer: { getSources: async () => [...sources] },
  });
  const [handler] = setDisplayMediaRequestHandler.mock.lastCall ?? [];
  const ask = (more: Partial<DisplayMediaRequest> = {}) =>
    new Promise<Streams | null>((resolve) => {
      handler?.(
        {
          frame: frame as WebFrameMain,
          securityOrigin: "rurove://app/",
          userGesture: true,
          audioRequested: true,
          videoRequested: true,
          ...more,
        },
        resolve,
      );
    });
  return { page, frame, ask, setCapabilities, replaceDocument };
};

test.each<[string, Partial<DisplayMediaRequest>]>([
  ["without a press by the user", { userGesture: false }],
  ["for the sound alone", { videoRequested: false }],
  ["from a frame inside the page", { frame: fakeFrame({ url: LOCAL_MAIN_DOCUMENT }) }],
  ["for another origin", { securityOrigin: "https://example.com" }],
  ["from a document that is gone", { frame: null }],
])("a capture %s is refused", async (_, request) => {
  for (const host of ["linux", "win32"] as const) {
    const { ask } = await create(host);
    expect(await ask(request)).toBeNull();
  }
});

test("the page gets the computer's sound without having to choose", async () => {
  const linux = await create("linux");
  expect(await linux.ask()).toEqual({ audio: "loopback", video: linux.frame });
  const windows = await create("win32");
  expect(await windows.ask()).toEqual({ audio: "loopback", video: SCREEN });
  expect(windows.setCapabilities).toHaveBeenCalledExactlyOnceWith({ systemAudio: "available" });
});

test("the page learns where the system cannot do that", async () => {
  for (const { ask, setCapabilities } of [await create("old"), await create("win32", [])]) {
    expect(await ask()).toBeNull();
    expect(setCapabilities).not.toHaveBeenCalled();
  }
});

test("a sound server that comes up late is noticed", async () => {
  const sources: DesktopCapturerSource[] = [];
  const { setCapabilities } = await create("linux", sources);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(setCapabilities).not.toHaveBeenCalled();
  sources.push(SCREEN);
  await vi.advanceTimersByTimeAsync(5_000);
  expect(setCapabilities).toHaveBeenCalledExactlyOnceWith({ systemAudio: "available" });
});

test("one press is enough for all captures of a document, however late they come", async () => {
  const { ask, frame, replaceDocument } = await create("linux");
  const late = { userGesture: false };
  expect(await ask(late)).toBeNull();
  await ask();
  expect(await ask(late)).toEqual({ audio: "loopback", video: frame });
  expect(await ask({ ...late, frame: replaceDocument() })).toBeNull();
});

test("on Windows nobody gets a screen that was named for another document or request", async () => {
  const { ask, page } = await create("win32");
  expect(await Promise.all([ask(), ask()])).toEqual([null, null]);
  const late = ask();
  page.move(`${LOCAL_MAIN_DOCUMENT}#/ja/items`);
  expect(await late).toBeNull();
  expect(await ask()).toEqual({ audio: "loopback", video: SCREEN });
});
