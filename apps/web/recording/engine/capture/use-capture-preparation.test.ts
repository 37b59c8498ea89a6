import { act, renderHook } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import type { openCaptureSources } from "./open-capture-sources";
import { useCapturePreparation } from "./use-capture-preparation";

const prepare = async () => {
  const stop = vi.fn();
  const open = async () => ({ isActive: () => true, stop });
  const page = renderHook(() => useCapturePreparation(open as unknown as typeof openCaptureSources));
  await act(() => page.result.current.prepare("mic-only"));
  expect(page.result.current).toMatchObject({ ready: true, busy: false, error: null });
  return { ...page, stop };
};

test("a microphone that a page opened is closed with the page", async () => {
  const left = await prepare();
  left.unmount();
  expect(left.stop).toHaveBeenCalledTimes(1);
  const hidden = await prepare();
  act(() => void window.dispatchEvent(new Event("pagehide")));
  expect([hidden.stop.mock.calls.length, hidden.result.current.ready]).toEqual([1, false]);
});

test("a microphone that a recording took over stays open", async () => {
  const { result, unmount, stop } = await prepare();
  act(() => void result.current.take());
  unmount();
  expect(stop).not.toHaveBeenCalled();
});
