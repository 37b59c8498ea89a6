import { unlinkSync } from "node:fs";
import { win32 } from "node:path";
import type { ShortcutDetails } from "electron";

/**
 * Windows attributes notifications to the Start Menu shortcut that carries the application's id, so that
 * shortcut has to exist and to survive updates.
 */

export const WINDOWS_APP_USER_MODEL_ID = "com.squirrel.rurove.rurove";

export interface ToastShortcut {
  readonly path: string;
  /** The installer's launcher: it stays where it is while the versioned folders beside it come and go. */
  readonly stub: string;
  readonly appUserModelId: string;
  readonly name: string;
}

export interface ShortcutLinks {
  read(path: string): ShortcutDetails;
  write(path: string, details: ShortcutDetails): boolean;
  remove(path: string): void;
}

export const toastShortcut = (from: {
  appData: string;
  executable: string;
  appUserModelId: string;
  name: string;
}): ToastShortcut => ({
  path: win32.join(from.appData, "Microsoft\\Windows\\Start Menu\\Programs", `${from.name}.lnk`),
  stub: win32.join(win32.dirname(from.executable), "..", win32.basename(from.executable)),
  appUserModelId: from.appUserModelId,
  name: from.name,
});

const same = (one: string | undefined, other: string): boolean =>
  (one ?? "").toLowerCase() === other.toLowerCase();

const readLink = (path: string, links: ShortcutLinks): ShortcutDetails | null => {
  try {
    return links.read(path);
  } catch {
    return null;
  }
};

/** Leaves alone what belongs to another application. */
export const ensureToastShortcut = (shortcut: ToastShortcut, links: ShortcutLinks): void => {
  const { path, stub, appUserModelId, name } = shortcut;
  const found = readLink(path, links);
  if (found && !same(found.appUserModelId, appUserModelId)) return;
  if (found && same(found.target, stub) && same(found.icon, stub)) return;
  try {
    links.write(path, { target: stub, icon: stub, iconIndex: 0, appUserModelId, description: name });
  } catch {
    // Only the notifications' name and picture depend on it.
  }
};

export const removeToastShortcut = (shortcut: ToastShortcut, links: ShortcutLinks): boolean => {
  const found = readLink(shortcut.path, links);
  if (!found || !same(found.appUserModelId, shortcut.appUserModelId)) return false;
  try {
    links.remove(shortcut.path);
    return true;
  } catch {
    return false;
  }
};

export const shortcutLinks = (shell: {
  readShortcutLink(path: string): ShortcutDetails;
  writeShortcutLink(path: string, details: ShortcutDetails): boolean;
}): ShortcutLinks => ({
  read: (path) => shell.readShortcutLink(path),
  write: (path, details) => shell.writeShortcutLink(path, details),
  remove: unlinkSync,
});
