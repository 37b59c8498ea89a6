import { writeFile } from "node:fs/promises";
import type { Locator, Page } from "playwright-core";

const WINDOW = { width: 1100, height: 688 };
/** As wide as a help page shows a picture */
const SHOWN_WIDTH = 736;
const DENSITY = 2;
const MARGIN = 10;
const QUALITY = 80;

/** One thing fills its picture; several stand together with a little of what is around them. */
const frameAround = async (parts: readonly Locator[]) => {
  const boxes = await Promise.all(
    parts.map(async (part) => {
      const box = await part.boundingBox();
      if (!box) throw new Error(`Not on the screen: ${part}`);
      return box;
    }),
  );
  const margin = boxes.length > 1 ? MARGIN : 0;
  const x = Math.max(0, Math.min(...boxes.map((box) => box.x)) - margin);
  const y = Math.max(0, Math.min(...boxes.map((box) => box.y)) - margin);
  const right = Math.min(WINDOW.width, Math.max(...boxes.map((box) => box.x + box.width)) + margin);
  const bottom = Math.min(WINDOW.height, Math.max(...boxes.map((box) => box.y + box.height)) + margin);
  return { x, y, width: right - x, height: bottom - y };
};

/** Gives the page a window of its own size, and pictures of it that are as sharp as a help page can show them. */
export const createCamera = async (page: Page) => {
  const session = await page.context().newCDPSession(page);
  await session.send("Emulation.setDeviceMetricsOverride", {
    ...WINDOW,
    // The display's own: the application would take any other for a zoom, and answer it.
    deviceScaleFactor: 0,
    mobile: false,
  });
  return {
    /** Of the whole window, or of these parts. */
    async take(file: string, parts?: readonly Locator[]) {
      // Grey blocks stand where something is still loading.
      do await page.waitForTimeout(400);
      while (await page.locator(".animate-pulse").count());
      // Japanese letters come in many small files, and look a little different until theirs has arrived.
      await page.evaluate(async () => {
        await document.fonts.ready;
      });
      const frame = parts ? await frameAround(parts) : { x: 0, y: 0, ...WINDOW };
      const { data } = await session.send("Page.captureScreenshot", {
        format: "webp",
        quality: QUALITY,
        clip: { ...frame, scale: DENSITY * Math.min(1, SHOWN_WIDTH / frame.width) },
      });
      await writeFile(file, Buffer.from(data, "base64"));
    },
  };
};
