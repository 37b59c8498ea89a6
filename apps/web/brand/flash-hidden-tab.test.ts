import { expect, test, vi } from "vitest";
import { flashHiddenTab } from "./flash-hidden-tab";

test("the mark goes with the first look at the window", () => {
  URL.createObjectURL = () => "blob:mark";
  URL.revokeObjectURL = () => {};
  const hidden = vi.spyOn(document, "hidden", "get").mockReturnValue(true);
  document.title = "RUROVE";

  flashHiddenTab("Minutes ready");
  flashHiddenTab("Another");
  window.dispatchEvent(new Event("focus"));
  expect(document.title).toBe("Minutes ready");

  hidden.mockReturnValue(false);
  document.dispatchEvent(new Event("visibilitychange"));
  expect(document.title).toBe("RUROVE");
  expect(document.querySelector("link")).toBeNull();
});
