import type { WebFrameMain } from "electron";
import { expect, test, vi } from "vitest";
import { fakeFrame, fakePage } from "../../testing/fake-page";
import { LOCAL_MAIN_DOCUMENT } from "../../wire/local-documents";
import { TrustedWindowRegistry } from "../bridge/trusted-window-registry";
import { ABORTED, LOAD_FAILED, type LocalStatus } from "./local-status";
import { installNavigationGuards } from "./navigation-guards";

const ELSEWHERE = "https://example.com/";

const create = () => {
  const page = fakePage();
  const registry = new TrustedWindowRegistry({ trustedPreviewChild: () => false });
  const status = {
    started: vi.fn(),
    finished: vi.fn(),
    stopped: vi.fn(),
    failed: vi.fn((code: number) => code !== ABORTED),
  } satisfies Partial<LocalStatus>;
  const follower = { leaving: vi.fn(), replaced: vi.fn(), retained: vi.fn() };
  const claimDocument = vi.fn(() => true);
  const handOff = vi.fn();
  const moved = vi.fn();
  installNavigationGuards({
    contents: page.contents,
    registry,
    status: status as unknown as LocalStatus,
    followers: [follower],
    claimDocument,
    admitsFrame: () => false,
    handOff,
    moved,
  });
  const start = (url: string) =>
    page.contents.emit("did-start-navigation", { url, isMainFrame: true, isSameDocument: false } as never);
  const commit = (url: string) => {
    page.show(url);
    page.contents.emit("did-navigate", {} as never, url, -1, "");
  };
  /** The page tries to go somewhere; true when it was stopped. */
  const leave = (
    event: "will-navigate" | "will-frame-navigate" | "will-redirect",
    details: object,
  ): boolean => {
    const preventDefault = vi.fn();
    page.contents.emit(event as "will-navigate", { preventDefault, isMainFrame: true, ...details } as never);
    return preventDefault.mock.calls.length > 0;
  };
  const generation = () => registry.generationOf(page.contents.id);
  start(LOCAL_MAIN_DOCUMENT);
  commit(LOCAL_MAIN_DOCUMENT);
  return {
    page,
    registry,
    status,
    follower,
    claimDocument,
    handOff,
    moved,
    start,
    commit,
    leave,
    generation,
  };
};

test("each served document is trusted anew", () => {
  const { start, commit, generation, follower } = create();
  expect(generation()).toBe(1);
  start(LOCAL_MAIN_DOCUMENT);
  expect(generation()).toBeUndefined();
  commit(LOCAL_MAIN_DOCUMENT);
  expect(generation()).toBe(2);
  expect(follower.leaving).toHaveBeenCalledTimes(2);
  expect(follower.replaced).toHaveBeenCalledTimes(2);
});

test("a document that the shell has not served gives way to the status page", () => {
  const { claimDocument, commit, generation, status } = create();
  claimDocument.mockReturnValue(false);
  commit(LOCAL_MAIN_DOCUMENT);
  expect(generation()).toBeUndefined();
  expect(status.failed).toHaveBeenCalledWith(LOAD_FAILED, LOCAL_MAIN_DOCUMENT, true);
});

test("the page cannot leave, and keeps its trust when it tries", () => {
  const { leave, start, page, generation, handOff, follower } = create();
  expect(leave("will-navigate", { url: ELSEWHERE })).toBe(true);
  expect(handOff).toHaveBeenCalledExactlyOnceWith(ELSEWHERE);
  expect(leave("will-navigate", { url: `${LOCAL_MAIN_DOCUMENT}#/x` })).toBe(false);
  expect(leave("will-navigate", { url: LOCAL_MAIN_DOCUMENT, initiator: fakeFrame({ url: "" }) })).toBe(true);
  expect(leave("will-redirect", { url: LOCAL_MAIN_DOCUMENT })).toBe(true);
  expect(follower.retained).toHaveBeenCalledTimes(2);

  start(ELSEWHERE);
  expect(generation()).toBeUndefined();
  page.contents.emit("did-stop-loading");
  expect(generation()).toBe(1);
});

test("frames inside the page go nowhere", () => {
  const { leave } = create();
  const frame = fakeFrame({ url: "" }) as WebFrameMain;
  expect(leave("will-frame-navigate", { url: "blob:rurove://app/x", isMainFrame: false, frame })).toBe(true);
  expect(leave("will-frame-navigate", { url: LOCAL_MAIN_DOCUMENT })).toBe(false);
});

test.each([
  ["a cancelled load leaves the page in place", ABORTED, 1],
  ["a failed load ends its trust", LOAD_FAILED, undefined],
])("%s", (_, code, expected) => {
  const { start, page, generation } = create();
  start(LOCAL_MAIN_DOCUMENT);
  page.contents.emit("did-fail-load", {} as never, code, "", LOCAL_MAIN_DOCUMENT, true, 1, 1);
  expect(generation()).toBe(expected);
});

test("moving within the document is followed, a crash ends all trust and the status page takes over", async () => {
  const { page, moved, generation, follower, status } = create();
  const url = `${LOCAL_MAIN_DOCUMENT}#/en/meetings`;
  page.move(url);
  page.contents.emit("did-navigate-in-page", {} as never, url, true, 1, 1);
  expect(moved).toHaveBeenCalledExactlyOnceWith(url);
  expect(generation()).toBe(1);
  page.contents.emit("render-process-gone", {} as never, {} as never);
  expect(generation()).toBeUndefined();
  expect(follower.replaced).toHaveBeenCalledTimes(2);
  await vi.waitFor(() => expect(status.failed).toHaveBeenCalledWith(LOAD_FAILED, url, true));
});
