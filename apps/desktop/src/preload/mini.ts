import { isLocalMiniDocument, LOCAL_MINI_DOCUMENT } from "../wire/local-documents";
import { expose } from "./expose";
import { createMiniFacade } from "./mini-facade";
import { readPageArguments } from "./page-arguments";
import { createShellChannels } from "./shell-channels";
import { trackSubscriptions } from "./subscriptions";

const { renderer } = readPageArguments(process.argv);

if (window === window.top && renderer === LOCAL_MINI_DOCUMENT && isLocalMiniDocument(location.href)) {
  const track = trackSubscriptions(window);
  expose("ruroveDesktopMini", createMiniFacade(createShellChannels(track), track));
}
