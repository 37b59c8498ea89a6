import { expect, test, vi } from "vitest";
import { requestGate } from "./request-gate";
import { saveFile } from "./save-file";

test("a file is saved within the press, but not while the shell takes nothing from the page", async () => {
  URL.createObjectURL = () => "blob:a";
  const saved = vi.spyOn(HTMLAnchorElement.prototype, "click").mockReturnValue();
  saveFile("a.txt", new Blob(["a"]));
  expect(saved).toHaveBeenCalledTimes(1);

  await requestGate.shutWhile(async () => {
    saveFile("b.txt", new Blob(["b"]));
    await new Promise((resolve) => setTimeout(resolve));
    expect(saved).toHaveBeenCalledTimes(1);
  });
  await vi.waitFor(() => expect(saved).toHaveBeenCalledTimes(2));
});
