import { contextBridge, ipcRenderer } from "electron";
import { isLocalMiniDocument, LOCAL_MINI_DOCUMENT } from "../wire/local-documents";
import { createMiniFacade } from "./mini-facade";
import { readPageArguments } from "./page-arguments";
import { trackSubscriptions } from "./subscriptions";

const { renderer } = readPageArguments(process.argv);

if (process.isMainFrame && renderer === LOCAL_MINI_DOCUMENT && isLocalMiniDocument(location.href)) {
  contextBridge.exposeInMainWorld(
    "ruroveDesktopMini",
    createMiniFacade(ipcRenderer, trackSubscriptions(window)),
  );
}
