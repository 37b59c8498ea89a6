import { setTimeout as sleep } from "node:timers/promises";
import { afterAll, beforeAll, expect, test } from "vitest";
import { startElectron } from "../testing/start-electron";

let runtime: Awaited<ReturnType<typeof startElectron>>;
beforeAll(async () => {
  runtime = await startElectron("--headless");
});
afterAll(() => runtime.end());

test("the first window stays empty until it gets its page, however late", async () => {
  const window = new runtime.electron.BrowserWindow({ webPreferences: { partition: "test" } });
  const { webContents: contents } = window;
  const failures: string[] = [];
  contents.on("did-fail-load", (_event, _code, description) => failures.push(description));
  // Time for an error page of the browser's own.
  await sleep(1000);
  expect(contents.getURL()).toBe("about:blank");
  await window.loadURL("rurove://app/index.html");
  expect(contents.getURL()).toBe("rurove://app/index.html");
  expect(failures).toEqual([]);
});
