import { act, renderHook } from "@testing-library/react";
import { afterEach, expect, test, vi } from "vitest";
import { createStore } from "../../lib/store";
import type { LivePage } from "../live-page";
import { useSmallWindow } from "./use-small-window";

afterEach(() => {
  vi.unstubAllGlobals();
  document.body.replaceChildren();
});

/** As the platform's: with a document and classes of its own. */
async function openSmallWindow() {
  const frame = document.body.appendChild(document.createElement("iframe"));
  const small = frame.contentWindow as Window;
  const close = vi.spyOn(small, "close").mockImplementation(() => {});
  vi.stubGlobal("documentPictureInPicture", { requestWindow: async () => small });
  const page = { recorder: { state: createStore({ phase: "recording" }) } } as unknown as LivePage;
  const { result } = renderHook(() => useSmallWindow(page));
  await act(async () => result.current.open());
  await vi.waitFor(() => expect(result.current.isOpen).toBe(true));
  return { small, close, result };
}

test.each([
  ["closed by hand", 60_000, false],
  ["taken away at once, and shows the words in the page", 0, true],
])("notices that the small window was %s", async (_, afterMs, isOpen) => {
  const now = performance.now();
  const clock = vi.spyOn(performance, "now").mockReturnValue(now);
  const { small, result } = await openSmallWindow();
  clock.mockReturnValue(now + afterMs);
  act(() => void small.dispatchEvent(new Event("pagehide")));
  clock.mockRestore();
  expect(result.current.isOpen).toBe(isOpen);
});

test("takes the small window away with the page's own button", async () => {
  const { close, result } = await openSmallWindow();
  await act(async () => result.current.open());
  expect(close).toHaveBeenCalled();
});
