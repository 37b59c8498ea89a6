import type { Locale } from "@rurove/desktop-contract/paths";
import { SHELL_TEXTS } from "@rurove/web/messages/shell-texts.ts";
import type { App, Dialog } from "electron";
import { readState, type StateFile, writeState } from "../windows/state-file";

export const placeFile: StateFile<{ asked: boolean }, "applications-folder.json"> = {
  name: "applications-folder.json",
  read: ({ asked }) => ({ asked: asked === true }),
};

export interface OfferApplicationsFolderOptions {
  readonly app: Pick<App, "isPackaged" | "getPath" | "isInApplicationsFolder" | "moveToApplicationsFolder">;
  readonly dialog: Pick<Dialog, "showMessageBox">;
  readonly platform: NodeJS.Platform;
  readonly locale: Locale;
}

/**
 * macOS lets no application replace itself that was opened where it was downloaded, so it would stay as it is for ever.
 * Offered once, and before there is anything to lose. True when it moves: then it starts anew from there.
 */
export const offerApplicationsFolder = async ({
  app,
  dialog,
  platform,
  locale,
}: OfferApplicationsFolderOptions): Promise<boolean> => {
  if (platform !== "darwin" || !app.isPackaged || app.isInApplicationsFolder()) return false;
  const folder = app.getPath("userData");
  if (readState(folder, placeFile).asked) return false;
  const { question, reason, move, later, failed } = SHELL_TEXTS[locale].place;
  const buttons = [move, later];
  const { response } = await dialog.showMessageBox({
    message: question,
    detail: reason,
    buttons,
    defaultId: 0,
    cancelId: 1,
  });
  writeState(folder, placeFile, { asked: true });
  if (response !== 0) return false;
  try {
    return app.moveToApplicationsFolder();
  } catch (error) {
    await dialog.showMessageBox({ message: failed, detail: (error as Error).message });
    return false;
  }
};
