import { expect, test, vi } from "vitest";
import { createOpenOrTell } from "./open-or-tell";

const HELP = "https://example.com/en/help";

test("without a browser the user gets the address, and the caller the failure", async () => {
  const open = vi.fn(async () => {});
  const show = vi.fn(async (_box: object) => {});
  const openOrTell = createOpenOrTell({ open, show, locale: () => "en" });
  await openOrTell(HELP);
  expect(show).not.toHaveBeenCalled();

  open.mockRejectedValueOnce(new Error("xdg-open is missing"));
  await expect(openOrTell(HELP)).rejects.toThrow("xdg-open");
  expect(show).toHaveBeenCalledExactlyOnceWith(
    expect.objectContaining({ detail: expect.stringContaining(HELP) }),
  );
});
