import { join } from "node:path";
import { setTimeout as sleep } from "node:timers/promises";
import { build } from "esbuild";
import type { Application, Desk } from "../../workbench/application/desk";
import type { watchButtons } from "./watch-buttons";

declare global {
  interface Window {
    buttonWatch: ReturnType<typeof watchButtons>;
  }
}

const buildWatch = async () => {
  const { outputFiles } = await build({
    entryPoints: [join(import.meta.dirname, "watch-buttons.ts")],
    bundle: true,
    write: false,
    format: "iife",
    globalName: "watch",
  });
  return `${outputFiles[0]?.text} window.buttonWatch = watch.watchButtons();`;
};
let watch: ReturnType<typeof buildWatch> | undefined;

/** For how long nothing is asked once a page has all that it needs. */
const QUIET_MS = 1000;

/** Until all is answered that the page has asked since then, and what it has asked upon that. */
const untilAnswered = async (requests: Desk["requests"], since: string) => {
  let before = "";
  for (let quietSince = Date.now(); Date.now() - quietSince < QUIET_MS; await sleep(50)) {
    const asked = (await requests()).filter(({ at }) => at >= since);
    // What is asked again and again, as while recording, has no end.
    const awaited = asked.filter(
      ({ method, path }, index) =>
        asked.slice(0, index).filter((other) => other.method === method && other.path === path).length < 2,
    );
    const now = JSON.stringify(awaited);
    if (now !== before || awaited.some(({ status }) => status === null)) quietSince = Date.now();
    before = now;
  }
};

/**
 * What has moved by itself, of all that can be pressed, while `act` ran and until the page had its answers, each as
 * `0.3 s: button "Approve", 903,68 → 853,68, where button "Save" was`, the time counted from the last touch. With
 * `lateMs` every answer of the service comes that late; other faults end with it.
 *
 * A touch (a press, a key, going to another page) accounts for all that its handlers have changed when they return, as
 * it will be after its animations. Whatever comes later comes by itself, however soon; so no clock decides. Only under
 * the pointer that presses nothing may move at all, or a second press would hit something else. Scrolling, dragging and
 * resizing account for what they move.
 */
export const movedButtons = async (
  {
    page,
    lever,
    endFaults,
    requests,
  }: Pick<Application, "page"> & Pick<Desk, "lever" | "endFaults" | "requests">,
  act: () => Promise<unknown>,
  lateMs = 0,
): Promise<string[]> => {
  watch ??= buildWatch();
  // A page that is loaded anew is watched from its beginning.
  const script = await page.addInitScript({ content: await watch });
  await page.evaluate(await watch);
  const since = new Date().toISOString();
  if (lateMs) await lever("fault", { path: "**", times: 9999, delay_ms: lateMs });
  try {
    await act();
    await untilAnswered(requests, since);
    return await page.evaluate(() => window.buttonWatch.end());
  } finally {
    await script.dispose();
    if (lateMs) await endFaults();
  }
};
