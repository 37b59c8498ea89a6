import { existsSync, mkdtempSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterAll, expect, test } from "vitest";
import { DownloadItem } from "./download-item";

const folder = mkdtempSync(join(tmpdir(), "download-item-"));
afterAll(() => rmSync(folder, { recursive: true }));

test.each(["arrive", "interrupt"] as const)(
  "what still comes after a cancel is thrown away (%s)",
  async (end) => {
    const stagedFile = join(folder, end);
    const item = new DownloadItem({
      url: "",
      mimeType: "audio/ogg",
      totalBytes: 6,
      filename: "recording.ogg",
      initiatorOrigin: "",
      userGesture: false,
      stagedFile,
      stop: () => {},
    });
    item.cancel();
    await new Promise((resolve) => setTimeout(resolve, 50));
    writeFileSync(stagedFile, "sounds");
    await item[end]();
    await expect.poll(() => existsSync(stagedFile)).toBe(false);
  },
);
