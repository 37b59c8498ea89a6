import type { ShortcutDetails } from "electron";
import { expect, test, vi } from "vitest";
import { ensureToastShortcut, removeToastShortcut, toastShortcut } from "./start-menu-shortcut";

const shortcut = toastShortcut({
  appData: "C:\\Users\\a\\AppData\\Roaming",
  executable: "C:\\rurove\\app-1.0.17\\rurove.exe",
  appUserModelId: "com.example.rurove",
  name: "RUROVE",
});
const sound = { target: shortcut.stub, icon: shortcut.stub, appUserModelId: "COM.example.rurove" };

const links = (found: ShortcutDetails | null) => ({
  read: () => {
    if (!found) throw new Error("no shortcut");
    return found;
  },
  write: vi.fn(() => true),
  remove: vi.fn(),
});

test("the shortcut leads to the launcher that survives updates", () => {
  expect(shortcut.stub).toBe("C:\\rurove\\rurove.exe");
  expect(shortcut.path).toMatch(/Roaming\\Microsoft\\Windows\\Start Menu\\Programs\\RUROVE\.lnk$/);
});

test.each([
  ["a missing one is made", null, 1],
  ["a sound one is kept", sound, 0],
  ["one to an old version is mended", { ...sound, target: "C:\\rurove\\app-1.0.16\\rurove.exe" }, 1],
  ["somebody else's is left alone", { target: "C:\\other.exe", appUserModelId: "com.other" }, 0],
])("%s", (_, found, writes) => {
  const stored = links(found);
  ensureToastShortcut(shortcut, stored);
  expect(stored.write).toHaveBeenCalledTimes(writes);
});

test("only our own is removed", () => {
  expect(removeToastShortcut(shortcut, links(sound))).toBe(true);
  expect(removeToastShortcut(shortcut, links({ target: "C:\\other.exe" }))).toBe(false);
  expect(removeToastShortcut(shortcut, links(null))).toBe(false);
});
