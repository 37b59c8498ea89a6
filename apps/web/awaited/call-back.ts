import { notify } from "../desktop/notifications";
import { localeOfPath } from "../lib/locales";
import { reviewPath } from "../lib/paths";
import { getAppLocation, navigateTo } from "../navigation/hash-router";
import { confirmNavigation } from "../navigation/leaving/confirm-leaving";

interface News {
  /** The window's title until it is looked at */
  tabTitle: string;
  title: string;
  /** The meeting's name */
  body: string;
}

/** Tells the member that what was waited for is there, unless the meeting is before his eyes. */
export function callBack(sessionId: string, news: News): void {
  const { pathname } = getAppLocation();
  // The language may be another one than when the waiting began.
  const path = reviewPath(localeOfPath(pathname), sessionId);
  if (!document.hidden && pathname === path) return;
  notify({
    ...news,
    onOpen() {
      const open = () => navigateTo(path);
      if (getAppLocation().pathname !== path && confirmNavigation(open)) open();
    },
  });
}
