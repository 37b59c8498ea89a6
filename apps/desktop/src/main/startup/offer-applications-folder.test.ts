import { mkdtempSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, test, vi } from "vitest";
import { type OfferApplicationsFolderOptions, offerApplicationsFolder } from "./offer-applications-folder";

const MOVE = 0;
const LATER = 1;

const start = (response: number, isInApplicationsFolder = false, platform: NodeJS.Platform = "darwin") => {
  const folder = mkdtempSync(join(tmpdir(), "place-"));
  const showMessageBox = vi.fn(async (_options: object) => ({ response, checkboxChecked: false }));
  const moveToApplicationsFolder = vi.fn(() => true);
  const app = {
    isPackaged: true,
    getPath: () => folder,
    isInApplicationsFolder: () => isInApplicationsFolder,
    moveToApplicationsFolder,
  };
  const dialog = { showMessageBox } as unknown as OfferApplicationsFolderOptions["dialog"];
  const offer = () => offerApplicationsFolder({ app, dialog, platform, locale: "en" });
  return { offer, showMessageBox, moveToApplicationsFolder };
};

test("whoever opens a download is offered its right place once", async () => {
  const { offer, showMessageBox, moveToApplicationsFolder } = start(LATER);
  expect([await offer(), await offer()]).toEqual([false, false]);
  expect(showMessageBox).toHaveBeenCalledOnce();
  expect(moveToApplicationsFolder).not.toHaveBeenCalled();
  expect(await start(MOVE).offer()).toBe(true);
});

test("one that can't be moved says why and opens where it is", async () => {
  const { offer, showMessageBox, moveToApplicationsFolder } = start(MOVE);
  moveToApplicationsFolder.mockImplementation(() => {
    throw new Error("No space");
  });
  expect(await offer()).toBe(false);
  expect(showMessageBox).toHaveBeenLastCalledWith(expect.objectContaining({ detail: "No space" }));
});

test.each([
  ["in its place", true, "darwin"],
  ["on Windows", false, "win32"],
] as const)("nobody is asked %s", async (_, isInPlace, platform) => {
  const { offer, showMessageBox } = start(MOVE, isInPlace, platform);
  expect(await offer()).toBe(false);
  expect(showMessageBox).not.toHaveBeenCalled();
});
