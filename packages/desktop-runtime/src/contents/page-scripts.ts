import { readFileSync } from "node:fs";
import type { DevtoolsSession } from "../browser/devtools";
import bridgeWorld from "../page/bridge-world?script";
import mainWorld from "../page/main-world?script";
import { BRIDGE_WORLD, type BridgeOptions, START_BRIDGE } from "../page/messages";

export interface PageScripts extends Pick<BridgeOptions, "argv" | "frame" | "resizable" | "byteAddress"> {
  readonly preload: string | undefined;
}

/** Both run in every document before the page's first script, in this order. */
export const installPageScripts = async (
  page: DevtoolsSession,
  { preload, ...window }: PageScripts,
): Promise<void> => {
  const options: BridgeOptions = {
    ...window,
    platform: process.platform,
  };
  const script = preload ? readFileSync(preload, "utf8") : "";
  const start = `${START_BRIDGE}(${JSON.stringify(options)}, function (require, process, location, module, exports) {${script}\n})`;
  await Promise.all([
    page.send("Page.addScriptToEvaluateOnNewDocument", { source: mainWorld }),
    page.send("Page.addScriptToEvaluateOnNewDocument", {
      source: `${bridgeWorld}${start}`,
      worldName: BRIDGE_WORLD,
    }),
  ]);
};
