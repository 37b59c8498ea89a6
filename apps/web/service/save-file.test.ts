import { expect, test, vi } from "vitest";
import { requestGate } from "./request-gate";
import { saveFile } from "./save-file";

test("a file is saved within the press, but not while the shell takes nothing from the page", async () => {
  vi.useFakeTimers();
  URL.createObjectURL = () => "blob:a";
  const saved = vi.spyOn(HTMLAnchorElement.prototype, "click").mockReturnValue();
  const silence = vi.fn(() => new Promise<void>((resolve) => setTimeout(resolve, 1000)));

  saveFile("a.txt", new Blob(["a"]));
  expect(saved).toHaveBeenCalledTimes(1);
  void requestGate.shutWhile(silence);
  saveFile("b.txt", new Blob(["b"]));
  await vi.advanceTimersByTimeAsync(200);
  expect(silence).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1000);
  expect(silence).toHaveBeenCalled();
  expect(saved).toHaveBeenCalledTimes(1);
  await vi.advanceTimersByTimeAsync(1000);
  expect(saved).toHaveBeenCalledTimes(2);
  vi.useRealTimers();
});
