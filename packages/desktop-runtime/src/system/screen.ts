import { readFileSync, writeFileSync } from "node:fs";
import type * as Electron from "electron";
import type { DevtoolsSession } from "../browser/devtools";
import type { Desk } from "../desk/desk";
import { whole } from "../whole";

type Display = Pick<Electron.Display, "id" | "bounds" | "workArea" | "scaleFactor">;

interface Remembered {
  readonly arrangement: string;
  readonly displays: Display[];
}

const isPlace = (place: Partial<Electron.Rectangle> | undefined): boolean =>
  [place?.x, place?.y, place?.width, place?.height].every(Number.isFinite);

/** The browser says it all again; half of it would leave the application without a place for its window. */
const readRemembered = (file: string): Remembered | null => {
  try {
    const remembered: Remembered = JSON.parse(readFileSync(file, "utf8"));
    const isWhole = remembered.displays.every(
      ({ bounds, workArea, scaleFactor }) =>
        isPlace(bounds) && isPlace(workArea) && Number.isFinite(scaleFactor),
    );
    return isWhole ? remembered : null;
  } catch {
    return null;
  }
};

/**
 * The displays as the browser last described them, so that they can be read at once. It can say so only when it
 * runs, and the application needs them to place its window: as long as the desk is arranged as at the last start,
 * nobody has to wait for that.
 */
export const createScreen = async (page: Promise<DevtoolsSession>, desk: Desk, file: string) => {
  const remembered = readRemembered(file);
  let displays = remembered?.displays ?? [];

  const read = async () => {
    const { screenInfos } = await (await page).send("Emulation.getScreenInfos");
    displays = screenInfos.map((screen, id) => ({
      id,
      bounds: { x: screen.left, y: screen.top, width: screen.width, height: screen.height },
      workArea: {
        x: screen.availLeft,
        y: screen.availTop,
        width: screen.availWidth,
        height: screen.availHeight,
      },
      scaleFactor: screen.devicePixelRatio,
    }));
    const arrangement = await desk.arrangement();
    const current = JSON.stringify({ arrangement, displays });
    if (arrangement && current !== JSON.stringify(remembered)) writeFileSync(file, current);
  };
  const refresh = () => void read().catch(() => {});

  desk.onScreensChange(refresh);
  const arrangement = await desk.arrangement();
  if (arrangement && arrangement === remembered?.arrangement) refresh();
  else await read();

  return {
    getAllDisplays: () => displays.map((display) => whole<Electron.Display>(display)),
    getPrimaryDisplay: () => whole<Electron.Display>(displays[0] ?? {}),
  } satisfies Partial<Electron.Screen>;
};
