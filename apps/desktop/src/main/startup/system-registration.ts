import { app, shell } from "electron";
import { RETURN_SCHEME } from "./return-link";
import {
  ensureToastShortcut,
  removeToastShortcut,
  shortcutLinks,
  toastShortcut,
  WINDOWS_APP_USER_MODEL_ID,
} from "./start-menu-shortcut";

const shortcut = () =>
  toastShortcut({
    appData: app.getPath("appData"),
    executable: app.getPath("exe"),
    appUserModelId: WINDOWS_APP_USER_MODEL_ID,
    name: app.name,
  });

/** Makes the installed application known to the system; a store package declares all this by itself. */
export const registerWithSystem = (): void => {
  if (process.windowsStore) return;
  if (app.isPackaged) app.setAsDefaultProtocolClient(RETURN_SCHEME);
  if (process.platform !== "win32") return;
  app.setAppUserModelId(WINDOWS_APP_USER_MODEL_ID);
  if (app.isPackaged) ensureToastShortcut(shortcut(), shortcutLinks(shell));
};

export const unregisterFromSystem = (): void => {
  app.removeAsDefaultProtocolClient(RETURN_SCHEME);
  removeToastShortcut(shortcut(), shortcutLinks(shell));
};
