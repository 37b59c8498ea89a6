import type * as Electron from "electron";
import { whole } from "../whole";
import type { BrowserWindow } from "../windows/browser-window";
import { showErrorBox } from "./error-box";

/** The first button stands for "yes"; closing the box means the last thing that the caller would want to happen. */
const cancelButton = ({ buttons = [], cancelId }: Electron.MessageBoxOptions): number =>
  cancelId ?? Math.max(0, buttons.length - 1);

export const dialog = {
  async showMessageBox(window: Electron.BaseWindow, options: Electron.MessageBoxOptions) {
    const { title = "", message, detail = "", buttons = ["OK"], defaultId = 0 } = options;
    const response = await whole<BrowserWindow>(window).contents.ask({
      title,
      message,
      detail,
      buttons,
      first: defaultId,
      cancel: cancelButton(options),
    });
    return { response, checkboxChecked: false };
  },

  showErrorBox,
} satisfies Partial<Record<keyof Electron.Dialog, unknown>>;
