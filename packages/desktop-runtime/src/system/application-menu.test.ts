import { setTimeout as sleep } from "node:timers/promises";
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { startElectron, type TestPage } from "../testing/start-electron";

let runtime: Awaited<ReturnType<typeof startElectron>>;
let page: TestPage;

beforeAll(async () => {
  runtime = await startElectron("--headless");
  page = await runtime.open();
});
afterAll(() => runtime.end());

const CONTROL = 2;

const press = async (key: string, modifiers = 0) => {
  const { debugger: input } = page.window.webContents;
  const event = { key, code: key, modifiers, windowsVirtualKeyCode: { Enter: 13, Escape: 27 }[key] };
  const text = key === "Enter" ? "\r" : undefined;
  await input.sendCommand("Input.dispatchKeyEvent", { ...event, type: "keyDown", text });
  await input.sendCommand("Input.dispatchKeyEvent", { ...event, type: "keyUp" });
  await sleep(50);
};

test("the menu's commands answer to their keys and, behind the Alt key, to a choice", async () => {
  const { Menu } = runtime.electron;
  const reload = vi.fn();
  Menu.setApplicationMenu(
    Menu.buildFromTemplate([
      { label: "RUROVE", submenu: [{ label: "Reload", accelerator: "CmdOrCtrl+R", click: reload }] },
      { label: "Edit", submenu: [{ role: "selectAll" }] },
    ]),
  );
  await page.run(`document.body.innerHTML = "<input value=text>"; document.querySelector("input").focus();
    globalThis.keys = []; addEventListener("keydown", ({ key }) => keys.push(key), { capture: true }), 0`);

  await press("r", CONTROL);
  await expect.poll(() => reload).toHaveBeenCalledOnce();

  page.window.webContents.once("before-input-event", (event) => event.preventDefault());
  await press("r", CONTROL);
  expect(reload).toHaveBeenCalledOnce();

  await press("Alt");
  await press("Enter");
  await expect.poll(() => reload).toHaveBeenCalledTimes(2);

  await press("Alt");
  await press("ArrowDown");
  await press("Enter");
  await expect.poll(() => page.run(`document.querySelector("input").selectionEnd`)).toBe(4);
  // Neither the commands nor what happens in the menu is the page's business.
  expect(await page.run("keys.filter((key) => key !== '')")).toEqual(["Alt", "Alt"]);
});

test("a message box answers with the button, or with the one that stands for closing it", async () => {
  const options = { message: "Restart?", buttons: ["Restart", "Later"], cancelId: 1 };
  for (const [key, response] of [
    ["Enter", 0],
    ["Escape", 1],
  ] as const) {
    let answer: unknown;
    void runtime.electron.dialog.showMessageBox(page.window, options).then((given) => {
      answer = given;
    });
    // The box needs a moment to appear.
    await expect.poll(() => press(key).then(() => answer)).toMatchObject({ response });
  }
});
