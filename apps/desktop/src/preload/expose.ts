import type { WindowObjects } from "@rurove/desktop-contract/window-objects";
import { contextBridge } from "electron";

export const expose = <Name extends keyof WindowObjects>(name: Name, object: WindowObjects[Name]): void =>
  contextBridge.exposeInMainWorld(name, object);
