import { act, renderHook } from "@testing-library/react";
import { afterEach, expect, test, vi } from "vitest";
import { createStore } from "../../../lib/store";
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

test("notices that the small window was closed by hand", async () => {
  const { small, result } = await openSmallWindow();
  act(() => void small.dispatchEvent(new Event("pagehide")));
  expect(result.current.isOpen).toBe(false);
});

test("takes the small window away with the page's own button", async () => {
  const { close, result } = await openSmallWindow();
  await act(async () => result.current.open());
  expect(close).toHaveBeenCalled();
});
