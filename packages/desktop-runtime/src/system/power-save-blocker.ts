import type * as Electron from "electron";
import { openBus } from "./bus";

const SCREEN_SAVER = {
  destination: "org.freedesktop.ScreenSaver",
  path: "/org/freedesktop/ScreenSaver",
  interface: "org.freedesktop.ScreenSaver",
};

/** Answers how to end it. The desktop ends it by itself when the connection closes. */
const inhibit = async (application: string): Promise<() => void> => {
  const bus = await openBus("session");
  try {
    await bus.call({ ...SCREEN_SAVER, member: "Inhibit", signature: "ss", body: [application, "Recording"] });
  } catch (error) {
    bus.close();
    throw error;
  }
  return () => bus.close();
};

/**
 * Keeps the display on. The desktop does it even while the window is minimised; where it has no such service, the
 * pages ask the browser.
 */
export const createPowerSaveBlocker = (application: string, keepAwake: (on: boolean) => void) => {
  const blockers = new Map<number, Promise<() => void>>();
  let lastId = 0;

  return {
    start() {
      lastId += 1;
      const askPages = () => {
        keepAwake(true);
        return () => keepAwake(false);
      };
      blockers.set(lastId, inhibit(application).catch(askPages));
      return lastId;
    },
    stop(id: number) {
      const blocker = blockers.get(id);
      void blocker?.then((end) => end());
      return blockers.delete(id);
    },
  } satisfies Partial<Electron.PowerSaveBlocker>;
};
