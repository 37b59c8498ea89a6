import { compressPicture } from "./compress-picture";

export type ScreenshotProblem = "imageUnreadable" | "imageTooLarge";

/** A picture in a form that can be sent, or why there is none. */
export async function readScreenshot(file: File): Promise<Blob | ScreenshotProblem> {
  const bitmap = await createImageBitmap(file).catch(() => null);
  if (!bitmap) return "imageUnreadable";
  try {
    const picture = await compressPicture(bitmap, async ({ width, height, type, quality }) => {
      const canvas = new OffscreenCanvas(width, height);
      const context = canvas.getContext("2d");
      if (!context) return null;
      // What was transparent would turn black.
      context.fillStyle = "white";
      context.fillRect(0, 0, width, height);
      context.drawImage(bitmap, 0, 0, width, height);
      return canvas.convertToBlob({ type, quality });
    });
    return picture ?? "imageTooLarge";
  } finally {
    bitmap.close();
  }
}
