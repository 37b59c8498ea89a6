import { execFileSync } from "node:child_process";
import { expect, test } from "vitest";
import { openDisplay } from "../../packages/desktop-runtime/src/desk/x-display";
import { startVirtualDisplay } from "./display";

test("the first key that a test presses changes no keyboard: the window manager would miss the next one", async () => {
  const screen = await startVirtualDisplay();
  const display = await openDisplay(screen.name);
  const heard: string[] = [];
  display.onEvent(({ name }) => heard.push(name));
  execFileSync("xdotool", ["key", "alt"], { env: { ...process.env, DISPLAY: screen.name } });
  // Whatever the key has caused comes before this answer.
  await display.windows();
  expect(heard).not.toContain("MappingNotify");
  display.client.stream.end();
  screen.dispose();
});
