import type { WindowRight } from "./ask-for-window-rights";
import type { Rights } from "./rights";

/** How the two worlds of a page find each other, before any script of the page runs. */
export const WORLD_LINK = "runtime-worlds";

export const MAIN_SIDE = { says: "from-main", hears: "from-bridge" };
export const BRIDGE_SIDE = { says: "from-bridge", hears: "from-main" };

/** What the bridge world does for the scripts that we put into the page's own world; the page never sees it. */
export interface Services extends Rights {
  mayUse(right: WindowRight): Promise<boolean>;
  /** The page wants to stay. */
  veto(): void;
  /** The page has made a file that can be loaded or saved. */
  blobMade(url: string, type: string): void;
}
export const SERVICES = "";
