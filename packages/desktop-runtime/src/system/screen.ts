import type * as Electron from "electron";
import type { DevtoolsSession } from "../browser/devtools";
import type { Desk } from "../desk/desk";
import { whole } from "../whole";

type Display = Pick<Electron.Display, "id" | "bounds" | "workArea" | "scaleFactor">;

/** The displays as the browser last described them, so that they can be read at once. */
export const readScreen = async (page: DevtoolsSession, desk: Desk) => {
  let displays: Display[] = [];
  const read = async () => {
    const { screenInfos } = await page.send("Emulation.getScreenInfos");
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
  };
  desk.onScreensChange(() => void read().catch(() => {}));
  await read();

  return {
    getAllDisplays: () => displays.map((display) => whole<Electron.Display>(display)),
    getPrimaryDisplay: () => whole<Electron.Display>(displays[0] ?? {}),
  } satisfies Partial<Electron.Screen>;
};
