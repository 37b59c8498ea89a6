import { LOCALES } from "@rurove/desktop-contract/paths";
import { oneOf } from "@rurove/desktop-contract/record";
import { MESSAGES } from "../wire/channels";
import { isLocalMainDocument, LOCAL_MAIN_DOCUMENT, statusPageIn } from "../wire/local-documents";
import { createBotStreamFacade } from "./bot-stream-facade";
import { createFacade } from "./desktop-facade";
import { createDownloadFacade } from "./download-facade";
import { applyThemeEarly } from "./early-theme";
import { expose } from "./expose";
import { interceptLinks } from "./link-interception";
import { createLocalApiFacade } from "./local-api-facade";
import { createNotificationFacade } from "./notification-facade";
import { readPageArguments } from "./page-arguments";
import { createShellChannels } from "./shell-channels";
import { installLocalStatusRetry } from "./status-retry";
import { trackSubscriptions } from "./subscriptions";
import { createUpdateReminderFacade } from "./update-reminder-facade";

/**
 * Runs before the scripts of every document in the main window. What a document gets depends on what it is:
 * the application's page gets its bridge, the status page its button, everything else nothing.
 */

const { appOrigin, statusPage, renderer, locale } = readPageArguments(process.argv);
const address = location.href;
const isMainFrame = window === window.top;
const track = trackSubscriptions(window);
const shell = createShellChannels(track);

if (isMainFrame && renderer === LOCAL_MAIN_DOCUMENT && isLocalMainDocument(address)) {
  applyThemeEarly(document);
  const desktop = createFacade(shell);
  if (appOrigin !== undefined && oneOf(locale, LOCALES)) {
    expose("ruroveDesktopEnvironment", Object.freeze({ locale, browserOrigin: appOrigin }));
  }
  expose("ruroveDesktop", desktop);
  expose(
    "ruroveLocalApi",
    Object.freeze({
      ...createLocalApiFacade(shell),
      ...createBotStreamFacade(shell, track),
    }),
  );
  expose("ruroveDownloads", createDownloadFacade(shell));
  expose("ruroveNotifications", createNotificationFacade(shell));
  expose("ruroveUpdateReminder", createUpdateReminderFacade(shell));
  interceptLinks(document, appOrigin, desktop);
}

const isStatusPage = LOCALES.some((each) => statusPage && statusPageIn(each, statusPage) === address);
if (isMainFrame && isStatusPage) {
  installLocalStatusRetry(document, () => shell.tell(MESSAGES.retry, undefined));
}
