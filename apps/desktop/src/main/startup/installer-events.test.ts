import { expect, test, vi } from "vitest";
import { handleSquirrelStartup } from "./installer-events";

const start = async (event: string, change: { platform?: NodeJS.Platform; packaged?: boolean } = {}) => {
  const done: string[] = [];
  const handled = handleSquirrelStartup({
    platform: "win32",
    packaged: true,
    argv: ["rurove.exe", event],
    executable: "C:\\rurove\\app-1.0.17\\rurove.exe",
    quit: () => done.push("quit"),
    unregister: () => done.push("unregister"),
    runShortcutCommand: async (command) => {
      done.push(command);
      throw new Error("no update program");
    },
    ...change,
  });
  await vi.waitFor(() => expect(done.includes("quit")).toBe(handled));
  return done;
};

test.each([
  ["--squirrel-install", ["--createShortcut", "quit"]],
  ["--squirrel-updated", ["--createShortcut", "quit"]],
  ["--squirrel-uninstall", ["unregister", "--removeShortcut", "quit"]],
  ["--squirrel-obsolete", ["quit"]],
  ["--squirrel-firstrun", []],
])("%s: %j", async (event, done) => expect(await start(event)).toEqual(done));

test("only an installed Windows application listens to the installer", async () => {
  expect(await start("--squirrel-install", { platform: "linux" })).toEqual([]);
  expect(await start("--squirrel-install", { packaged: false })).toEqual([]);
});
